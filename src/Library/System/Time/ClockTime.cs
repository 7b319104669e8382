namespace VeltaLibrary;

/// <summary>
/// The time that the game believes: the device's until a server has told its own, from then on the server's,
/// which a change of the device's clock moves by a second at most.
/// </summary>
public static class ClockTime
{
    static readonly int[] RetrySeconds = [5, 15, 30, 60];

    static bool isSetTime_;

    /// <summary>False once the server has answered that it tells no time.</summary>
    internal static bool isServerConnection_ { get; private set; } = true;

    static ClockTimeCounter? counter_;
    static JThread? thServer_;
    static volatile bool serverTimeUpdating_;

    internal sealed class ClockTimeCounter
    {
        const long MaxStep = 1000;

        long now_;
        long lastUpdateTime_;
        readonly Lock set_ = new();
        int precision_;
        volatile bool stop_;
        JThread? th_;

        public long Now => Volatile.Read(ref now_);

        public void Set(long time, int precision)
        {
            // A tick that is under way must not write the old time back.
            lock (set_)
            {
                lastUpdateTime_ = JSystem.CurrentTimeMillis();
                Volatile.Write(ref now_, time);
            }
            precision_ = precision;
            if (th_ != null)
                return;
            th_ = new JThread(Run);
            th_.Start();
        }

        public void Stop() => stop_ = true;

        internal void Advance(long deviceTime)
        {
            lock (set_)
            {
                Volatile.Write(ref now_, now_ + Math.Clamp(deviceTime - lastUpdateTime_, 0, MaxStep));
                lastUpdateTime_ = deviceTime;
            }
        }

        void Run()
        {
            try
            {
                while (!stop_)
                {
                    Advance(JSystem.CurrentTimeMillis());
                    JThread.Sleep(precision_);
                }
            }
            finally
            {
                th_ = null;
            }
        }
    }

    /// <summary>Sets the clock to a server's time; the counter steps every <paramref name="precision"/> milliseconds.</summary>
    public static void SetTime(long time, int precision)
    {
        if (!VeltaPlugin.SetClockTime(time, precision))
            (counter_ ??= new ClockTimeCounter()).Set(time, precision);
        isSetTime_ = true;
    }

    /// <summary>Milliseconds since the start of 1970.</summary>
    public static long GetTime() =>
        !isSetTime_ ? JSystem.CurrentTimeMillis() : counter_?.Now ?? VeltaPlugin.GetClockTime();

    /// <summary>Asks the server for its time again, until it answers.</summary>
    public static void UpdateServerTime()
    {
        if (!isSetTime_ || counter_ == null || thServer_ != null)
            return;
        serverTimeUpdating_ = true;
        thServer_ = new JThread(RefreshServerTime);
        thServer_.Start();
    }

    public static void Destroy()
    {
        counter_?.Stop();
        counter_ = null;
        serverTimeUpdating_ = false;
    }

    internal static void Reset()
    {
        Destroy();
        isSetTime_ = false;
        isServerConnection_ = true;
    }

    static void RefreshServerTime()
    {
        try
        {
            var service = VeltaBase.GetInstance();
            for (int wait = 0; serverTimeUpdating_; wait = Math.Min(wait + 1, RetrySeconds.Length - 1))
            {
                using (service.ReadyConnection())
                    TryServer(service);
                if (serverTimeUpdating_)
                    JThread.Sleep(RetrySeconds[wait] * 1000);
            }
        }
        finally
        {
            thServer_ = null;
            serverTimeUpdating_ = false;
        }
    }

    static void TryServer(VeltaBase service)
    {
        try
        {
            service.ConnectTime();
            serverTimeUpdating_ = false;
        }
        catch (Exception e)
        {
            if (!e.Message.Contains("404", StringComparison.Ordinal))
                return;
            if (Config.PRINT)
                Log.Info("time.php : " + e.Message);
            isServerConnection_ = false;
            serverTimeUpdating_ = false;
        }
    }
}
