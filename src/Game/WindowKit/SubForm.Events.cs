namespace Town;

/// <summary>What happens in the town: notices of the event script and the town's newspaper.</summary>
public partial class SubForm
{
    public int eventType_;
    public string eventTitle_ = "";
    public string eventText_ = "";
    public bool eventIsFullScreen_;

    /// <summary>The headline of an article.</summary>
    public string newsTitle_ = "";

    /// <summary>The notice of a message row, in a frame.</summary>
    /// <param name="arg">Fills the placeholders; its parts are separated by tabs.</param>
    /// <param name="scr">What the notice shows besides its text.</param>
    /// <param name="save">Also saves.</param>
    public static SubForm MakeEvent(int id, string arg, int[]? scr, bool save)
    {
        var row = Data.eventMsgData[id];
        return MakeEvent(row.type, row.title, row.text, false, arg, scr, save);
    }

    public static SubForm MakeEvent(int id, string title, string text, bool isFullScreen, string arg, int[]? scr, bool save)
    {
        if (save)
            AppData.GetInstance().SetAutoSave();
        return new(TYPE_EVENT)
        {
            eventType_ = id,
            eventTitle_ = StringUtil.Replace(Language.LT(title), arg) ?? "",
            eventText_ = StringUtil.Replace(Language.LT(text), arg) ?? "",
            eventIsFullScreen_ = isFullScreen,
            array1_ = scr,
        };
    }

    /// <summary>An article of the town's newspaper.</summary>
    public static SubForm MakeNews(int id, string arg)
    {
        var article = Data.newsData[id];
        return new(TYPE_NEWS)
        {
            value1_ = id,
            newsTitle_ = article.subject,
            text_ = article.Write(arg),
        };
    }
}
