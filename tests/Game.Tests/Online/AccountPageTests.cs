namespace Town.Tests;

/// <summary>What the account server's pages are good for: a bonus for trying another game, and rankings.</summary>
public sealed class AccountPageTests : IDisposable
{
    readonly WindowFixture fixture_ = new();
    readonly GameServer server_ = new();

    public AccountPageTests()
    {
        Config.HTTPS = false;
        Config.VELTA_ACOUNT_SERVER = server_.Url + "web/";
        Config.NUMB_SERVER = server_.Url + "ncmb/";
        VeltaService.GetInstance().host_ = server_.Url;
        GameHost.Current.Settings.SetString(VeltaAccount.PREF_USROBJID, "account");
    }

    string[] Pages => [.. fixture_.Host.Machine.OpenedUrls.Select(url => url[server_.Url.Length..].Split("&_lh")[0])];

    public void Dispose()
    {
        VeltaService.GetInstance().login_ = false;
        server_.Dispose();
        VeltaBase.SetOfflineMode(false);
        fixture_.Dispose();
    }

    /// <summary>A worker needs its time: updates go on until something is so.</summary>
    void RunUntil(Func<bool> done)
    {
        for (int i = 0; !done(); i++)
        {
            Assert.True(i < 20_000, "It doesn't come to its end.");
            fixture_.Run(1);
            Thread.Sleep(1);
        }
    }

    [Theory]
    [InlineData(20, 20)]
    [InlineData(0, 0)]
    public void Who_comes_back_from_the_other_games_gets_the_bonus(int granted, int gained)
    {
        server_.Answers["/recv_app_data/oneTimePassword"] = "OK\nCODE";
        server_.Answers["/recv_app_data/getBonus"] = "OK\n" + (granted == 0 ? "" : "0||" + Convert.ToBase64String(Bonus(granted)));
        int before = fixture_.Game.GetCoin();
        var window = new SubForm(SubForm.TYPE_VELTA_KULAB);
        fixture_.Forms.Push(window);
        RunUntil(() => Pages.Length > 0);
        Assert.Equal("web/installList.php?code=CODE&tmzone=%41%73%69%61%2f%54%6f%6b%79%6f", Pages[0], ignoreCase: true);
        fixture_.Run(20);
        Assert.Same(window, fixture_.Top); // waits for the player

        fixture_.Press(Canvas.KEY_SELECT);
        RunUntil(() => WindowFixture.HasLeft(window));
        Assert.Equal(before + gained, fixture_.Game.GetCoin());
    }

    [Fact]
    public void A_server_without_an_answer_is_told()
    {
        server_.Answers["/recv_app_data/oneTimePassword"] = "NG\n1\n";
        var window = new SubForm(SubForm.TYPE_VELTA_KULAB);
        fixture_.Forms.Push(window);
        RunUntil(() => WindowFixture.HasLeft(window));
        Assert.Empty(Pages);
        Assert.Equal(SubForm.TYPE_DIALOG, Assert.IsType<SubForm>(fixture_.Top).type_);
    }

    [Theory]
    [InlineData(WebRanking.PROC_TYPE_OPEN, "5", "ranking.php?keyword1=x&keyword2=x&keyword3=3", 0)]
    [InlineData(WebRanking.PROC_TYPE_SET, "5", null, 1)]
    [InlineData(WebRanking.PROC_TYPE_SET_VIEW, "5", "retSetRanking.php?keyword=x", 1)]
    [InlineData(WebRanking.PROC_TYPE_SET_VIEW, "0", null, 0)]
    [InlineData(WebRanking.PROC_TYPE_SET_OPEN, "0", "ranking.php?keyword1=x&keyword2=x&keyword3=3", 0)]
    public void A_score_is_registered_and_its_page_opened(int action, string score, string? page, int registrations)
    {
        foreach (string script in new[] { "getEncKeyOpenSSL", "ranking/accessRankData" })
            server_.Answers["b/" + script] = "x";
        WebRanking.Run(action, "3", score);
        Assert.Equal(page == null ? [] : [$"web/{page.Replace("x", "%78")}"], Pages);
        Assert.Equal(registrations, server_.Requests.Count(static request => request.Contains("accessRankData")));
    }

    [Fact]
    public void What_the_account_server_does_not_say_has_a_number()
    {
        server_.Answers["b/getEncKeyOpenSSL"] = "";
        Assert.Contains("E202", Assert.Throws<VeltaException>(static () => WebRanking.Run(WebRanking.PROC_TYPE_OPEN, "3", "")).DisplayMessage);
    }

    static byte[] Bonus(int diamonds)
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, 1);
        StreamUtil.WriteInt(os, diamonds);
        StreamUtil.WriteLong(os, 5);
        StreamUtil.Write(os, new byte[12]);
        return os.ToByteArray();
    }
}
