using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class AccountTests : IDisposable
{
    readonly ServiceStage stage_ = new();
    readonly TestServer account_ = new();
    readonly TestHost host_;

    public AccountTests()
    {
        Config.NUMB_SERVER = account_.Url;
        host_ = (TestHost)VeltaLibrary.Host.GameHost.Current;
    }

    public void Dispose()
    {
        account_.Dispose();
        stage_.Dispose();
    }

    [Fact]
    public async Task A_login_in_the_browser_links_the_device()
    {
        string key = VeltaAccount.Key;
        Assert.Matches("^[0-9a-f]{12}$", key);
        Assert.Equal(key, VeltaAccount.Key);
        account_.Reply = static request => request.Contains("getUsrObjId") ? "account7" : "a+b";
        var page = Task.Run(VeltaAccount.OpenLoginPage);
        Assert.True(SpinWait.SpinUntil(() => !host_.Machine.OpenedUrls.IsEmpty, 10_000));
        Assert.Equal($"{account_.Url}html/login.html?keyword1=%61%2B%62&keyword2={key}&keyword3=%61%2B%62" + "&_lh=ja-JP", host_.Machine.OpenedUrls.First());
        Assert.False(VeltaAccount.IsLogined);
        VeltaAccount.Resume();
        Assert.True(await page.WaitAsync(TimeSpan.FromSeconds(10)));
        Assert.Equal("account7", VeltaAccount.UserObjectId);

        account_.Reply = static _ => "";
        VeltaAccount.UpdateUserObjectId();
        Assert.True(VeltaAccount.IsLogined);
        VeltaAccount.ResetUsrObjId();
        Assert.False(VeltaAccount.IsLogined);
    }

    [Fact]
    public void Without_an_answer_no_page_opens()
    {
        account_.Reply = static _ => "";
        var error = Assert.Throws<VeltaException>(() => VeltaAccount.OpenLoginPage());
        Assert.EndsWith("\n(E101)", error.DisplayMessage);
        Assert.Empty(host_.Machine.OpenedUrls);
        Assert.False(VeltaAccount.IsOpendLoginPage);
    }
}
