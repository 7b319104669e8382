namespace Town;

/// <summary>Runs one exchange on a worker behind a spinning sign, then hands its outcome on. It can't be cancelled.</summary>
public sealed class HttpForm : MyFormBase, JRunnable
{
    public delegate void HttpMethod(HttpForm form, ResultData data);

    public const int FORMID_HTTP = 909;

    public const int THSTATE_NONE = 0;
    public const int THSTATE_RUN = 1;
    public const int THSTATE_SUCCESS = 2;
    public const int THSTATE_FAILURE = 3;

    const int SebSign = 1;
    const int SebSpinner = 2;
    const string Waiting = "Transmission";

    /// <summary>What the exchange has found, by name, and how it ended.</summary>
    public sealed class ResultData : IEnumerable<KeyValuePair<string, object?>>
    {
        readonly Dictionary<string, object?> data_ = [];

        public Exception? Exception { get; internal set; }
        public string? Error { get; internal set; }
        public bool Succeed { get; internal set; }

        public void Add(string key, object? data) => data_[key] = data;
        public object? Get(string key) => data_.GetValueOrDefault(key);
        public bool HasKey(string key) => data_.ContainsKey(key);
        public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => data_.GetEnumerator();
        System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();
    }

    HttpMethod? connectMethod_;
    HttpMethod? resultMethod_;
    ResultData resultData_ = new();

    /// <summary>Written last by the worker: what stands beside it is complete then.</summary>
    volatile int threadState_;

    public HttpForm(HttpMethod? connectMethod, HttpMethod? resultMethod) : base(FORMID_HTTP) => (connectMethod_, resultMethod_) = (connectMethod, resultMethod);

    /// <summary>For the callers' own use.</summary>
    public Dictionary<string, object?> commonData_ { get; } = [];

    /// <summary>A failure is shown to the player, and the result method is left out.</summary>
    public bool ProcessError { get; set; } = true;

    public bool IsCancelable { get; set; }

    public void SetConnectMethod(HttpMethod? method) => connectMethod_ = method;
    public void SetResultMethod(HttpMethod? method) => resultMethod_ = method;

    public override bool Init()
    {
        base.Init();
        threadState_ = THSTATE_RUN;
        resultData_ = new();
        new JThread(this).Start();
        SetSoftLabel("", "", null, null);
        return true;
    }

    public void Run()
    {
        try
        {
            connectMethod_?.Invoke(this, resultData_);
            resultData_.Succeed = true;
            threadState_ = THSTATE_SUCCESS;
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            VeltaLibrary.Log.Info("exchange failed: " + e.Message);
            string connection = Http.PopErrorText();
            (resultData_.Error, resultData_.Exception) = ((e as VeltaException)?.DisplayMessage ?? connection, e);
            threadState_ = THSTATE_FAILURE;
        }
    }

    public override bool Update()
    {
        base.Update();
        int state = threadState_;
        if (state is THSTATE_NONE or THSTATE_RUN)
            return true;
        threadState_ = THSTATE_NONE;
        if (state == THSTATE_FAILURE && ProcessError)
            ShowDialog(resultData_.Error ?? "", LT("了解"));
        Pop();
        if (state == THSTATE_SUCCESS || !ProcessError)
            resultMethod_?.Invoke(this, resultData_);
        return true;
    }

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        if (threadState_ != THSTATE_NONE)
            DrawConnect(g);
    }

    public override bool CheckMainWindow() => false;

    public static void DrawConnect(Graphics g)
    {
        var view = GameView.GetInstance();
        int x = view.GetGameWidth() / 2, y = view.GetGameHeight() / 2, frames = IApplication.TotalFrames;
        g.PushOrigin(0, 0, false);
        g.PushMatrix(Matrix.ScaleTemporary(0.5f, 0.5f, 0, 0));
        Veltalib.resource?.DrawSeb(g, x, y, SebSign, 0);
        g.PushMatrix(Matrix.RotateTemporary(frames / 2 * 30, 0, 0));
        Veltalib.resource?.DrawSeb(g, x, y, SebSpinner, 0);
        g.PopMatrix();
        g.PopMatrix();
        g.PushFont(10);
        g.DrawString(Waiting + new string('.', frames / 4 % 4), x - (g.StringWidth(Waiting) / 2) - 4, y - 36, Graphics.ANCHOR_LEFT, Graphics.WHITE);
        g.PopFont();
        g.PopOrigin();
    }

    public override string ToString() => "HttpForm";
}
