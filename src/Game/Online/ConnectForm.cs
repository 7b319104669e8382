namespace Town;

/// <summary>
/// The waiting panel. It runs one exchange with the server on a worker and closes itself; screens that load by themselves paint it in place.
/// </summary>
public partial class ConnectForm : MyFormBase, JRunnable
{
    public delegate void DelegateFunction();

    public const int FORMID_CONNECT = 902;
    public const int DISP_TYPE_LOAD = 0;
    public const int DISP_TYPE_CONNECT = 1;
    public const int DISP_TYPE_GET_TIME = 2;

    const string Pictures = "connect.dat";
    const int ResourceFormat = 3;

    // There is never more than one panel on the screen.
    static int frame_;
    static volatile bool close_;
    static int randValue_;
    static int hintId_ = -1;
    static int dispType_;
    static int hintFlag_;
    static bool dateCheck_;
    static int rate_ = -1;
    static ConnectForm? form_;
    static ResourceManager? resConnect_;

    readonly DelegateFunction? func_;
    volatile JThread? th_;

    ConnectForm(DelegateFunction? func) : base(FORMID_CONNECT) => func_ = func;

    /// <param name="func">The exchange. It keeps what it learns where the caller finds it.</param>
    /// <param name="hintFlag">The hints to show; 0 for those of the town on screen.</param>
    public static ConnectForm MakeConnectForm(DelegateFunction? func, int hintFlag, int dispType, bool dateCheck)
    {
        (hintFlag_, dispType_, dateCheck_) = (hintFlag, dispType, dateCheck);
        return new(func);
    }

    public static void SetupConnectForm()
    {
        frame_ = 0;
        close_ = false;
        randValue_ = AppData.Random(int.MaxValue);
        hintId_ = rate_ = -1;
        LotHintData();
    }

    /// <summary>Developers look at a hint.</summary>
    public static void SetHintId(int id)
    {
        if (Config.DEBUG && form_ != null)
            hintId_ = id;
    }

    /// <summary>Paints the panel for a screen that works by itself.</summary>
    /// <param name="rate">The progress in percent; −1 for none.</param>
    public static void DrawConnect(Graphics g, int type, int rate)
    {
        try
        {
            if (form_ == null)
            {
                form_ = new(null);
                form_.Init();
            }
            rate_ = rate;
            form_.Draw(g);
            form_.Update();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no waiting panel", e);
        }
        finally
        {
            (dispType_, rate_) = (type, -1);
        }
    }

    public override bool Init()
    {
        base.Init();
        if (resConnect_ == null && Storage.Read(Storage.MEDIA_RESOURCE, false, Pictures) is { } data)
        {
            var pictures = new ResourceManager();
            pictures.Load(data, ResourceFormat);
            resConnect_ = pictures;
        }
        SetupConnectForm();
        if (func_ == null)
            return true;
        SetSoftLabel("", "", null, null);
        th_ = new JThread(this);
        th_.SetPriority(JThread.MAX_PRIORITY);
        th_.Start();
        return true;
    }

    public void Run()
    {
        try
        {
            func_!();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            // The caller finds what the exchange had stored by then.
            Log.Info("exchange failed", e);
        }
        finally
        {
            th_ = null;
            close_ = true;
        }
    }

    public override bool Update()
    {
        base.Update();
        bool done = close_;
        frame_ = (frame_ + 1) % int.MaxValue;
        if (done && func_ != null)
            Pop();
        return true;
    }

    public override string ToString() => "ConnectForm";
}
