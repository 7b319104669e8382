using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.ExceptionServices;

namespace VeltaLibrary;

/// <summary>Runs a batch of loading on a worker, one task after the other, and tells how far it is.</summary>
public class ResourceLoader
{
    readonly List<LoadTask> tasks_ = [];

    /// <summary>Percent of the tasks that are done.</summary>
    public int Progress => tasks_.Count == 0 ? 0 : tasks_.Count(t => t.state_ == LoadTask.States.Complete) * 100 / tasks_.Count;

    /// <summary>Loads a record of the resource store into the field that <paramref name="e"/> names, as in <c>() => images_</c>.</summary>
    public void Add(Expression<Func<ResourceManager?>> e, int resRecord, object? obj = null, ResourceManager? res = null) =>
        Add(new LoadTask(GetField(obj, e), resRecord, obj, res));

    /// <summary>Loads a resource directory into the field that <paramref name="e"/> names.</summary>
    public void Add(Expression<Func<ResourceManager?>> e, string resName, object? obj = null) =>
        Add(new LoadTask(GetField(obj, e), resName, obj, null));

    public void Add(LoadTask.TaskMethod method, string name) => Add(new LoadTask(method, name));

    /// <summary>A task for the same field or of the same name is replaced in its place.</summary>
    public void Add(LoadTask task)
    {
        int same = tasks_.FindIndex(t => task.Name != null ? t.Name == task.Name : t.FieldInfo == task.FieldInfo);
        if (same < 0)
            tasks_.Add(task);
        else
            tasks_[same] = task;
    }

    /// <summary>
    /// Runs every task that is not complete and returns when all have ended; raises the first error.
    /// On the UI thread the work that the tasks hand to it goes on meanwhile.
    /// </summary>
    public void StartLoading()
    {
        var waiting = tasks_.FindAll(t => t.state_ != LoadTask.States.Complete);
        foreach (var task in waiting)
        {
            task.state_ = LoadTask.States.Loading;
            task.error_ = null;
        }
        if (waiting.Count > 0)
            new JThread(() => waiting.ForEach(CallBack)).Start();
        JThread.WaitUntil(() => waiting.TrueForAll(t => t.state_ != LoadTask.States.Loading));
        if (tasks_.Find(t => t.state_ == LoadTask.States.Failure) is { } failed)
            ExceptionDispatchInfo.Throw(failed.error_!);
    }

    public static FieldInfo GetField(object? obj, Expression<Func<ResourceManager?>> e)
    {
        if (e.Body is not MemberExpression { Member: FieldInfo field } member)
            throw new ArgumentException("見つかりません");
        if (!field.IsStatic && obj == null)
        {
            string owner = member.Expression is MemberExpression named ? named.Member.Name : "this";
            throw new ArgumentException(owner + " を引数 obj に渡して下さい。");
        }
        return field;
    }

    static void CallBack(LoadTask task)
    {
        try
        {
            task.Execute();
            task.state_ = LoadTask.States.Complete;
        }
        catch (Exception e)
        {
            task.error_ = e;
            task.state_ = LoadTask.States.Failure;
        }
    }
}
