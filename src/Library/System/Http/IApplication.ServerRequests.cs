using System.Collections;
using System.Net.Http;

namespace VeltaLibrary;

public abstract partial class IApplication
{
    public static readonly float TIMEOUT_SEC = 10;

    string? ret_;
    JThread? ExecuteAsyncConnectThread_;

    /// <summary>The reply of the last form post: empty when it failed, null before the first.</summary>
    public static string? GetRetOfSrvProc() => instance_?.ret_;

    /// <summary>Posts the values as the fields keyword1, keyword2 … A step a frame; it ends with the reply or after ten seconds.</summary>
    public IEnumerator DoProcOnSrv(string url, string[] keys) => DoProcOnSrv(url, keys, TIMEOUT_SEC);

    internal IEnumerator DoProcOnSrv(string url, string[] keys, float timeout)
    {
        ret_ = ""; // a reply that comes too late must not be taken for the next one
        var request = MakeFormPost(url, keys);
        _ = Task.Run(() =>
        {
            using (request)
                request.Run((int)(TIMEOUT_SEC * 1000));
        });
        for (var waiting = CheckTimeOut(request, timeout); waiting.MoveNext();)
            yield return null;
        ret_ = request.IsDone && request.Error == null ? request.Text : "";
    }

    /// <summary>A post of the fields keyword1, keyword2 …</summary>
    internal static WebTransfer MakeFormPost(string url, string[] values) =>
        new(Http.GetHttpsUrl(url), new FormUrlEncodedContent(values.Select(static (value, i) => KeyValuePair.Create("keyword" + (i + 1), value))));

    static IEnumerator CheckTimeOut(WebTransfer request, float timeout)
    {
        long start = Environment.TickCount64;
        while (!request.IsDone)
        {
            if (timeout * 1000 <= Environment.TickCount64 - start)
            {
                Log.Info("TimeOut");
                break;
            }
            yield return null;
        }
        yield return null;
    }

    /// <summary>Sends what the service root has kept for later, on a thread of its own; one at a time.</summary>
    public void StartAsyncConnectThread()
    {
        var service = VeltaBase.GetInstance();
        if (service == null || ExecuteAsyncConnectThread_ != null || !service.login_ || service.GetAsyncConnectNum() <= 0)
            return;
        ExecuteAsyncConnectThread_ = new JThread(ExecuteAsyncConnectMethod);
        ExecuteAsyncConnectThread_.Start();
    }

    void ExecuteAsyncConnectMethod()
    {
        var service = VeltaBase.GetInstance();
        using (service.ReadyConnection())
        {
            try
            {
                service.ExecuteAsyncConnects();
            }
            catch (Exception e)
            {
                Log.Info("requests wait for the next start", e);
            }
            finally
            {
                ExecuteAsyncConnectThread_ = null;
            }
        }
        RunOnUiThread(service.Save, true);
    }
}
