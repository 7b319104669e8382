namespace TownServer;

/// <summary>What the maker's other servers would answer, and the pages that a browser opens.</summary>
static class Pages
{
    public static void Open(Endpoints at)
    {
        // There are no other games and no language packs.
        at.Anybody("com/cgi/appli", static _ => "");
        at.Anybody("com/cgi/lineup", static _ => Reply.Parts([]));
        at.Anybody("com/cgi/langpack", static request => request.Text("mode") == "lib" ? Reply.Parts([]) : 0);
        at.Anybody("android/notification/cgi/notification", static _ => Reply.Done);

        string terms = $"policy/app_gm{MyConfig.PID}_kiyaku.html";
        at.Anybody("android/" + terms, static _ => Page("ja", "利用規約", """
            これは、このパソコンの中だけの小さなサーバーです。名前、町のデータ、メールはこのパソコンに保存され、外へは送られません。
            となりの町のみなさんには、どうぞやさしく。
            """));
        at.Anybody("android/en/" + terms, static _ => Page("en", "Terms of use", """
            This is a small server inside your own computer. Names, towns and mails are kept here and go nowhere else.
            Be kind to the towns next door.
            """));
    }

    public static Reply Page(string language, string title, string text) => Reply.Bare(Encoding.UTF8.GetBytes($"""
        <!doctype html>
        <html lang="{language}"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{title}</title>
        <body style="max-width: 40em; margin: 3em auto; padding: 0 1em; font: 1.1em/1.7 sans-serif"><h1>{title}</h1><p>{text}</p></body></html>
        """), "text/html; charset=utf-8");
}
