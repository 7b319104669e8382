/*
 * Checks how a recorder packs and writes saves in the background, merges requests and puts saves
 * off while it is locked. Write starts a save whose Pack callback signals Packing and then waits
 * at Go, so a test can stop the save halfway, change something and let it run on. Finished records
 * land in Written, and the overridden hooks note their names in Calls; other threads fill both,
 * hence the concurrent queues. The form manager is static, so each test gets its own and Dispose
 * puts the former one back.
 */
using System.Collections.Concurrent;
using Support;
using VeltaLibrary;

namespace Library.Tests.Ui;

public sealed class SaveRecorderTests : IDisposable
{
    sealed class App : IApplication
    {
        protected override void OnUpdate() { }
        protected override void OnDraw() { }
    }

    sealed class Recorder() : SaveRecorder(false)
    {
        public readonly Property Save = new([], [5], [], [], [[], []]);
        public readonly ConcurrentQueue<byte[]> Written = new();
        public readonly ConcurrentQueue<string> Calls = new();
        /// <summary>
        /// Go starts open, so a save runs straight through unless a test resets it first.
        /// </summary>
        public readonly ManualResetEventSlim Packing = new(), Go = new(true);

        public void Write(bool auto) => SaveGame(auto, Save, Pack, null, save => Written.Enqueue(save.ToByteArray()), null, false);

        void Pack(int id, ByteArrayOutputStream slot)
        {
            Packing.Set();
            Go.Wait();
            // Each slot gets a byte that tells it apart: slot 0 gets 7 and slot 1 gets 8.
            slot.Write(id + 7);
        }

        /// <summary>
        /// The time limit turns a save that hangs into a failed test.
        /// </summary>
        public void WaitForEnd() => Assert.True(SpinWait.SpinUntil(() => !IsRunning, 20_000));

        protected override void OnSaveGame(bool auto) => Calls.Enqueue(auto ? "auto" : "manual");
        protected override void OnSaveSystem() => Calls.Enqueue("system");
    }

    readonly TestHost host_ = new();
    /// <summary>
    /// Taken by the initializer, which runs before the constructor replaces the instance.
    /// </summary>
    readonly FormManagerBase? manager_ = FormManagerBase.instance_;
    readonly Recorder recorder_ = new();
    readonly FormBase window_ = new();

    public SaveRecorderTests()
    {
        FormManagerBase.instance_ = new FormManagerBase();
        FormManagerBase.instance_.Push(null, window_);
        window_.formProcMode_ = FormManagerBase.MODE_UPDATE;
    }

    public void Dispose()
    {
        FormManagerBase.instance_ = manager_;
        IApplication.ResetForTests();
        host_.Dispose();
    }

    /// <summary>
    /// Tests that call Write start the application first; those that only lock and unlock do
    /// without.
    /// </summary>
    static void Run() => IApplication.Init(new App());

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheWholeRecordIsWrittenAndTheLiveOneKeepsNoBytes(bool auto)
    {
        Run();
        recorder_.Write(auto);
        recorder_.WaitForEnd();

        // Starts with other values than the saved record, so 5, 7 and 8 can only come from the
        // written bytes.
        var read = new Property([], [0], [], [], [[], []]);
        read.Load(Assert.Single(recorder_.Written));
        Assert.Equal(5, read.ints![0]);
        Assert.Equal([[7], [8]], read.bins!);
        // The packed bytes go into the written record, not into the object that was passed in.
        Assert.All(recorder_.Save.bins!, bin => Assert.Empty(bin!));
    }

    [Fact]
    public void RequestsDuringABackgroundSaveMakeOneMorePass()
    {
        Run();
        recorder_.Go.Reset();
        recorder_.Write(true);
        // From here the first save is known to stand inside Pack, so the ten requests do arrive
        // while it runs.
        recorder_.Packing.Wait();
        for (int i = 0; i < 10; i++)
            recorder_.Write(true);
        recorder_.Go.Set();
        recorder_.WaitForEnd();

        // Eleven requests leave a single record.
        Assert.Single(recorder_.Written);
    }

    [Fact]
    public async Task AManualSaveEndsTheOneInTheBackground()
    {
        Run();
        recorder_.Go.Reset();
        recorder_.Write(true);
        recorder_.Packing.Wait();
        // The manual save waits for the one in the background, which is stuck at Go, so it needs a
        // thread other than the test's.
        var manual = Task.Run(() => recorder_.Write(false));
        // IsBreak shows that the manual save has asked the other to stop; opening Go earlier could
        // let that one finish and write.
        Assert.True(SpinWait.SpinUntil(recorder_.IsBreak, 20_000));
        recorder_.Go.Set();
        await manual.WaitAsync(TimeSpan.FromSeconds(20));

        Assert.Single(recorder_.Written);
    }

    [Fact]
    public void NothingIsWrittenForAWindowThatHasGone()
    {
        Run();
        recorder_.Go.Reset();
        recorder_.Write(true);
        recorder_.Packing.Wait();
        // The new manager does not hold the window under which the save began.
        FormManagerBase.instance_ = new FormManagerBase();
        recorder_.Go.Set();
        recorder_.WaitForEnd();

        Assert.Empty(recorder_.Written);
    }

    [Fact]
    public void ASavePutOffRunsAtTheEndOfTheFrame()
    {
        recorder_.Lock();
        recorder_.SaveGame(false, false);
        recorder_.SaveGame(true, false);
        Assert.Empty(recorder_.Calls);

        recorder_.Unlock(true);
        // Unlock runs the waiting saves in the order of the requests.
        Assert.Equal(["manual", "auto"], recorder_.Calls);
    }

    [Fact]
    public async Task ASaveOfAnotherThreadWaitsForTheFrame()
    {
        recorder_.Lock();
        recorder_.SaveGame(false, true);
        // A thread of its own: the pool might give it this one, which holds the lock.
        var other = Task.Factory.StartNew(() => recorder_.SaveGame(true, true), TaskCreationOptions.LongRunning);
        // Gives the other thread time to reach the lock, so that not being completed means
        // waiting.
        await Task.Delay(50);
        Assert.False(other.IsCompleted);
        Assert.Equal(["manual"], recorder_.Calls);

        recorder_.Unlock(true);
        await other.WaitAsync(TimeSpan.FromSeconds(20));
        Assert.Equal(["manual", "auto"], recorder_.Calls);
    }
}
