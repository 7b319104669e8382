/*
 * Runs a Worker on the thread that SystemManager starts for it and counts its passes against the
 * calls of Update. Starting brings one pass by itself and each step one more. The semaphore lets a
 * test wait for passes made on the other thread.
 */
namespace Town.Tests;

/// <summary>A system on a thread of its own keeps step with the town.</summary>
public sealed class AsyncUpdateTests
{
    sealed class Worker : BaseSystem, IAsyncUpdateSystem
    {
        readonly SemaphoreSlim passes_ = new(0);
        public int Passes;
        public bool Fails;

        public bool NeedsUpdate(int frameCount) => true;

        public void Update(int frameCount)
        {
            // Counted and released before the throw, so that a test can wait for a failing pass
            // too.
            Interlocked.Increment(ref Passes);
            passes_.Release();
            if (Fails)
                throw new InvalidDataException("broken");
        }

        public void Await(int passes)
        {
            for (; passes > 0; passes--)
                Assert.True(passes_.Wait(TimeSpan.FromMinutes(1)));
        }
    }

    readonly SystemManager systems_ = new();
    readonly Worker worker_ = new();

    public AsyncUpdateTests() => systems_.Add(worker_);

    [Fact]
    public void AWorkerMakesOnePassForEveryStep()
    {
        systems_.StartAsyncUpdate();
        worker_.Await(1);
        for (int i = 0; i < 10; i++)
            systems_.Update(0);
        worker_.Await(10);
        systems_.StopAsyncUpdate();
        // One pass from the start and ten from the steps; the second start adds the twelfth.
        Assert.Equal(11, worker_.Passes);

        systems_.StartAsyncUpdate();
        worker_.Await(1);
        systems_.StopAsyncUpdate();
        Assert.Equal(12, worker_.Passes);
    }

    [Fact]
    public void WhatFailsOnAWorkerIsRaisedInTheNextSteps()
    {
        worker_.Fails = true;
        systems_.StartAsyncUpdate();
        worker_.Await(1);
        systems_.StopAsyncUpdate();
        // The worker has stopped by now, yet its error is raised by both calls, not just by the
        // first.
        Assert.Throws<InvalidDataException>(() => systems_.Update(0));
        Assert.Throws<InvalidDataException>(() => systems_.Update(0));
    }
}
