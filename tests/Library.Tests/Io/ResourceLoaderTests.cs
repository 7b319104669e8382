/*
 * Tests ResourceLoader, which queues tasks with Add and runs them in StartLoading. A queued task
 * is either an action with its argument or an expression that names a field to fill.
 */
using VeltaLibrary;

namespace Library.Tests;

public class ResourceLoaderTests
{
    static ResourceManager? shared_;
    ResourceManager? own_;

    [Fact]
    public void Tasks_run_in_order_and_only_failed_ones_again()
    {
        var ran = new List<string?>();
        bool broken = true;
        var loader = new ResourceLoader();
        Assert.Equal(0, loader.Progress);
        loader.Add(ran.Add, "a");
        loader.Add(name =>
        {
            ran.Add(name);
            if (broken)
                throw new IOException("no archive");
        }, "b");
        loader.Add(ran.Add, "c");
        Assert.Equal("no archive", Assert.Throws<IOException>(loader.StartLoading).Message);
        // An error does not stop the queue: c still runs before the exception reaches the caller.
        // Two of three tasks are done, 200 / 3 cut to 66, and the next call runs just b.
        Assert.Equal(66, loader.Progress);
        broken = false;
        loader.StartLoading();
        Assert.Equal(["a", "b", "c", "b"], ran);
        Assert.Equal(100, loader.Progress);
    }

    [Fact]
    public void A_field_that_is_filled_is_left_alone()
    {
        // Both fields are filled beforehand, so loading must keep the same object. An instance
        // field needs its owner as the last argument, while a static one does not.
        var there = own_ = shared_ = new ResourceManager();
        var loader = new ResourceLoader();
        loader.Add(() => own_, 7, this);
        loader.Add(() => shared_, "none");
        loader.StartLoading();
        Assert.Same(there, own_);
        Assert.Equal("this を引数 obj に渡して下さい。", Assert.Throws<ArgumentException>(() => loader.Add(() => own_, 7)).Message);
    }
}
