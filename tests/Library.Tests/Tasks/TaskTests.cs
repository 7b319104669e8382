using VeltaLibrary;
using VeltaLibrary.Tasks;
using Task = VeltaLibrary.Tasks.Task;

namespace Library.Tests.Tasks;

/// <summary>Scripted work in chains.</summary>
public sealed class TaskTests : IDisposable
{
    static readonly Id walk_ = new(1, typeof(TaskTests)), talk_ = new(2, typeof(TaskTests)), dance_ = new(3, typeof(TaskTests));

    readonly List<string> log_ = [];
    readonly TaskController tasks_ = new();

    sealed class Note : ISerializable
    {
        public string? Text;
        public void Serialize(OutputStream stream) => StreamUtil.WriteString(stream, Text);
        public void Deserialize(InputStream stream) => Text = StreamUtil.ReadString(stream);
    }

    /// <summary>Each task takes as many frames as its first number says.</summary>
    public TaskTests() => tasks_.SetDoTaskMethod((TaskController _, Task task, ref bool finish) =>
    {
        log_.Add($"{task.Id.Name}{task.Frame}");
        finish = task.Frame + 1 >= task[0];
    });

    public void Dispose() => TextTable.Clear();

    string Update()
    {
        log_.Clear();
        tasks_.Update();
        return string.Join(' ', log_);
    }

    [Fact]
    public void A_chain_goes_on_in_the_frame_in_which_a_task_ends()
    {
        tasks_.Add(new Task(walk_, 2));
        tasks_.Add(new Task(talk_, 1));
        tasks_.BeginInsert();
        tasks_.Add(new Task(dance_, 1));
        Assert.Equal(["dance_0 walk_0", "walk_1 talk_0", ""], [Update(), Update(), Update()]);
        Assert.True(tasks_.Empty && tasks_.FirstId == Id.Empty);
    }

    [Fact]
    public void Chains_below_a_task_run_side_by_side_and_hold_it()
    {
        tasks_.Add(new Task(walk_, 1));
        foreach (var id in (Id[])[talk_, dance_])
        {
            tasks_.BeginChilds();
            tasks_.Add(new Task(id, 2));
            tasks_.Add(new Task(id, 1));
            tasks_.EndChilds();
        }
        tasks_.Add(new Task(dance_, 1));
        Assert.Equal(2, tasks_.GetTotal());
        Assert.Equal(5, tasks_.SearchAll(talk_).Length + tasks_.SearchAll(dance_).Length);
        Assert.Equal("talk_0 dance_0 walk_0", Update());
        Assert.Equal("talk_1 talk_0 dance_1 dance_0 dance_0", Update());
        Assert.True(tasks_.Empty);
    }

    [Fact]
    public void A_task_that_opens_chains_runs_again_after_them()
    {
        tasks_.SetDoTaskMethod((TaskController controller, Task task, ref bool finish) =>
        {
            log_.Add(task.Id.Name);
            finish = task.Id == talk_;
            if (task.Id != walk_ || task.Count > 0)
                return;
            controller.BeginChilds();
            controller.Add(new Task(talk_));
            controller.EndChilds();
        });
        tasks_.Add(new Task(walk_));
        Assert.Equal(["walk_ talk_ walk_", "walk_"], [Update(), Update()]);
    }

    [Theory]
    [InlineData(0, "first 0")]
    [InlineData(9, "first 9")]
    [InlineData(10, "second 0")]
    [InlineData(29, "second 19")]
    [InlineData(30, "over")]
    public void Frames_are_laid_out_in_segments(int frame, string expected)
    {
        var task = new Task(walk_) { Frame = frame };
        var at = task.FrameChecker;
        at.Init();
        string segment = at.Check(10) ? $"first {at.Frame}" : at.Check(20) ? $"second {at.Frame}" : "over";
        Assert.Equal((expected, frame == 30), (segment, at.Length == 30 && at.IsFinished));
    }

    [Fact]
    public void A_controller_is_read_as_it_was_written()
    {
        Task.RegistOption<Note>();
        tasks_.Add(new Task(walk_, [3, 4], [5], null, ["a", null!], new Note { Text = "hello" }) { Paint = new PaintInfo(false).SetSeb(7, 8).SetArgs(9) });
        tasks_.BeginChilds();
        tasks_.Add(new Task(talk_, 1));
        tasks_.EndChilds();
        tasks_.Add(new Task(dance_, 1));
        Update();

        byte[] Write(TaskController tasks)
        {
            using var stream = new ByteArrayOutputStream();
            tasks.Serialize(stream);
            return stream.ToByteArray();
        }
        var copy = new TaskController();
        copy.Deserialize(new ByteArrayInputStream(Write(tasks_)));

        Assert.Equal(tasks_.ToString(), copy.ToString());
        Assert.Equal(Write(tasks_), Write(copy));
        Assert.Equal(("hello", 7, 2), (((Note)copy.First!.Opt!).Text, copy.First.Paint!.Seb, copy.GetTotal()));

        tasks_.First!.Opt = new Id();
        Assert.Throws<VeltaException>(() => Write(tasks_));
    }

    [Fact]
    public void An_id_knows_its_name_and_is_equal_by_its_number()
    {
        Assert.Equal("CommonControl.EVT_EXIT(4)", CommonControl.EVT_EXIT.ToString());
        Assert.Equal(["Unknown(-1)", "TaskTests.walk_(1)", "TaskTests.Unknown(9)"], new[] { Id.Empty, walk_, new Id(9, typeof(TaskTests)) }.Select(id => id.ToString()));
        Assert.True(walk_ == 1 && walk_ == new Id(1, null) && walk_.Equals(1) && walk_ != talk_);
        Assert.Same(walk_.Key, new Id(1, typeof(TaskTests)).Key);
    }
}
