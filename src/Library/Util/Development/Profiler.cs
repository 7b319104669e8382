using System.Diagnostics;
using System.Globalization;

namespace VeltaLibrary;

/// <summary>Measures named sections of a frame and sums them up once a second. UI thread only; one flag test while it is off.</summary>
public static partial class Profiler
{
    public enum Modes
    {
        /// <summary>A section's time includes the sections inside it.</summary>
        Normal = 0,

        /// <summary>Each section shows its own time.</summary>
        Unit = 1,

        /// <summary>As <see cref="Unit"/>, with one row for each name.</summary>
        Flat = 2,
    }

    /// <summary>Closes its section once.</summary>
    public struct Controller : IDisposable
    {
        public bool Enabled;

        public void Dispose()
        {
            if (!Enabled)
                return;
            Enabled = false;
            EndSample();
        }
    }

    sealed class Record(string name, int rank)
    {
        public readonly string name_ = name;
        public readonly Stopwatch timer_ = new();
        public int call_;
        public readonly Dictionary<string, Record> childs_ = [];
        public readonly int rank_ = rank;
        public long subTicks_;
        public long secondTicks_;
        public int secondCount_;

        public double Time { get; set; }
        public int Count { get; set; }
    }

    static readonly Dictionary<string, Record> records_ = [];
    static readonly List<Record> stacks_ = [];
    static readonly Stopwatch stopwatch_ = new();
    static bool visible_;
    static bool enabled_;
    static Modes mode_;
    static bool readySample_;

    /// <summary>The rows of the last second: indent, indented name with its calls, time with its unit, name, time.</summary>
    public static string[][] Logs { get; set; } = [];

    public static bool Visible
    {
        get => visible_;
        set
        {
            visible_ = value;
            if (value)
                Reset();
        }
    }

    public static bool Enabled
    {
        get => enabled_;
        set
        {
            enabled_ = value;
            if (value)
                Reset();
        }
    }

    public static Modes Mode
    {
        get => mode_;
        set
        {
            mode_ = value;
            Reset();
        }
    }

    /// <summary>Stops the clocks early, so that what the caller does until <see cref="BeginSample"/> does not count.</summary>
    public static void ReadySample()
    {
        if (!enabled_)
            return;
        Pause();
        readySample_ = true;
    }

    public static Controller BeginSample(string name)
    {
        if (!enabled_)
            return default;
        if (!readySample_)
            Pause();
        readySample_ = false;

        var parent = mode_ != Modes.Flat && stacks_.Count > 0 ? stacks_[^1] : null;
        var siblings = parent?.childs_ ?? records_;
        if (!siblings.TryGetValue(name, out var record))
            siblings.Add(name, record = new Record(name, parent == null ? 0 : parent.rank_ + 1));
        if (mode_ == Modes.Normal)
            SubtractOverhead();
        record.timer_.Start();
        record.call_++;
        stacks_.Add(record);
        return new Controller { Enabled = true };
    }

    public static void EndSample()
    {
        if (!enabled_ || stacks_.Count == 0)
            return;
        if (mode_ == Modes.Normal)
            stopwatch_.Start();
        var record = stacks_[^1];
        record.timer_.Stop();
        stacks_.RemoveAt(stacks_.Count - 1);
        if (mode_ == Modes.Normal)
            record.subTicks_ += SubtractOverhead();
        else if (stacks_.Count > 0)
            stacks_[^1].timer_.Start();
    }

    public static void FrameUpdate()
    {
        if (!enabled_)
            return;
        foreach (var record in records_.Values)
            RollUp(record);
        stacks_.Clear();
    }

    public static void SecondUpdate()
    {
        if (!enabled_)
            return;
        var rows = new List<string[]>();
        foreach (var record in records_.Values)
            AddRows(record, rows);
        Logs = [.. rows];
    }

    /// <summary>Milliseconds a frame, summed over all places where the name was used.</summary>
    public static double GetSampleTime(string name)
    {
        double time = 0;
        foreach (string[] row in Logs)
            if (row[3] == name)
                time += double.Parse(row[4], CultureInfo.InvariantCulture);
        return time;
    }

    public static void Reset()
    {
        FrameUpdate();
        records_.Clear();
        Logs = [];
    }

    /// <summary>Steps on: hidden, then each mode running and stopped, then hidden.</summary>
    public static void ChangePattern()
    {
        if (!visible_)
        {
            Visible = true;
            Enabled = true;
            Mode = Modes.Normal;
        }
        else if (enabled_)
            Enabled = false;
        else if (mode_ == Modes.Flat)
        {
            Mode = Modes.Normal;
            Visible = false;
        }
        else
        {
            Mode++;
            Enabled = true;
        }
    }

    static void Pause()
    {
        if (mode_ == Modes.Normal)
            stopwatch_.Start();
        else if (stacks_.Count > 0)
            stacks_[^1].timer_.Stop();
    }

    /// <summary>Takes the profiler's own time out of every open section, and returns it.</summary>
    static long SubtractOverhead()
    {
        stopwatch_.Stop();
        long ticks = stopwatch_.ElapsedTicks;
        stopwatch_.Reset();
        foreach (var open in stacks_)
            open.subTicks_ += ticks;
        return ticks;
    }

    static void RollUp(Record record)
    {
        record.secondTicks_ += record.timer_.ElapsedTicks - record.subTicks_;
        record.subTicks_ = 0;
        record.secondCount_++;
        record.timer_.Reset();
        foreach (var child in record.childs_.Values)
            RollUp(child);
    }

    static void AddRows(Record record, List<string[]> rows)
    {
        if (record.call_ == 0)
            return;
        record.secondTicks_ += record.timer_.ElapsedTicks;
        record.Time = record.secondCount_ < 1 ? 0 : (double)(record.secondTicks_ / record.secondCount_) / Stopwatch.Frequency * 1000;
        record.Count = record.secondCount_ < 1 ? 0 : record.call_ / record.secondCount_;
        record.secondTicks_ = record.secondCount_ = record.call_ = 0;
        if (record.Time >= 0.01 && (record.Count >= 1 || record.Time >= 1))
        {
            string indent = new('\u3000', record.rank_);
            string time = (Math.Truncate(record.Time * 100) / 100).ToString("0.00", CultureInfo.InvariantCulture).PadLeft(6);
            rows.Add([indent, $"{indent}{record.name_} ({record.Count})", time + " ms ", record.name_, time]);
        }
        foreach (var child in record.childs_.Values)
            AddRows(child, rows);
    }
}
