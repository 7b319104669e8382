namespace VeltaLibrary.Tasks;

/// <summary>Runs a chain of tasks, one after another. Below each, further chains may run side by side.</summary>
public class TaskController(TaskController.DoTaskMethod? callback) : ISerializable
{
    /// <summary>Does one frame of a task, and says whether its work is done.</summary>
    public delegate void DoTaskMethod(TaskController controller, Task task, ref bool finish);

    readonly List<Task?> stack_ = [];
    DoTaskMethod? doTask_ = callback;
    Task? first_;

    /// <summary>After this one the next task is put in. While a task runs it is that one.</summary>
    Task? pointer_;

    /// <summary>The next task comes first of all.</summary>
    bool beginInsert_;

    public TaskController() : this(null) { }

    public Task? First => first_;
    public Id FirstId => first_?.Id ?? Id.Empty;
    public bool Empty => first_ == null;
    public Task? Last => Chain(first_).LastOrDefault();

    static IEnumerable<Task> Chain(Task? task)
    {
        for (; task != null; task = task.Next)
            yield return task;
    }

    public void SetDoTaskMethod(DoTaskMethod? callback) => doTask_ = callback;

    public virtual void OnBeginTask() { }
    public virtual void OnEndTask() { }

    public void Update()
    {
        if (first_ == null)
            return;
        OnBeginTask();
        while (first_ != null && Run(first_))
            first_ = first_.Next;
        OnEndTask();
    }

    /// <summary>Answers whether the task has ended.</summary>
    bool Run(Task task)
    {
        while (true)
        {
            RunChildren(task);
            if (task.Id == Id.Empty || !DoTask(task))
                return task.Id == Id.Empty && task.Childs.Count == 0;
        }
    }

    void RunChildren(Task task)
    {
        for (int i = 0; i < task.Childs.Count;)
        {
            var child = task.Childs[i];
            if (!Run(child))
                i++;
            else if (child.Next != null)
                task.Childs[i] = child.Next;
            else
                task.Childs.RemoveAt(i);
        }
    }

    /// <summary>Answers whether the task has just got its first children: then it runs once more.</summary>
    bool DoTask(Task task)
    {
        pointer_ = task;
        task.Frame++;
        task.Count++;
        if (task.Paint is { AutoReset: true } paint)
            paint.Reset();
        bool finish = doTask_ == null;
        int children = task.Childs.Count;
        try
        {
            task.FrameChecker.Init();
            doTask_?.Invoke(this, task, ref finish);
        }
        catch (Exception error)
        {
            Log.Info($"タスクの実行に失敗しました:{task} : {error.Message}");
            throw;
        }
        finally
        {
            pointer_ = null;
        }
        if (finish)
            task.Id = Id.Empty;
        return !finish && children == 0 && task.Childs.Count > 0;
    }

    public virtual Task Add(Task task)
    {
        if (beginInsert_ || first_ == null)
        {
            task.Next = first_;
            first_ = task;
            beginInsert_ = false;
        }
        else
        {
            var before = pointer_ ?? Last!;
            task.Next = before.Next;
            before.Next = task;
        }
        return pointer_ = task;
    }

    /// <summary>It ends at its next turn, once its children have.</summary>
    public void Remove(Task task) => task.Id = Id.Empty;

    public virtual void Clear() => first_ = pointer_ = null;

    public void BeginInsert() => beginInsert_ = true;

    /// <summary>What is added until <see cref="EndChilds"/> runs below the task that was added last.</summary>
    public void BeginChilds()
    {
        if (first_ == null)
            Add(new Task());
        pointer_ ??= first_;
        stack_.Add(pointer_);
        var head = new Task();
        pointer_!.Childs.Add(head);
        pointer_ = head;
    }

    public void EndChilds()
    {
        if (stack_.Count == 0)
            return;
        pointer_ = stack_[^1];
        stack_.RemoveAt(stack_.Count - 1);
    }

    public Task? Search(int id) => All(first_).FirstOrDefault(task => task.Id.Value == id);
    public Task[] SearchAll(int id) => [.. All(first_).Where(task => task.Id.Value == id)];

    /// <summary>Each task, then all below it.</summary>
    static IEnumerable<Task> All(Task? first) => Chain(first).SelectMany(task => task.Childs.SelectMany(All).Prepend(task));

    public int GetTotal() => Chain(first_).Count();

    public override string ToString() => string.Join('\n', Chain(first_).Select((task, i) => $"[{i}] {task}"));

    public virtual void Serialize(OutputStream stream) => StreamUtil.WriteObject(stream, first_);

    public virtual void Deserialize(InputStream stream)
    {
        Clear();
        first_ = StreamUtil.ReadObject<Task>(stream);
    }
}
