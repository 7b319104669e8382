using System.Reflection;

namespace Town;

/// <summary>
/// What one kind of page of the friend screen shows and does. A class with <see cref="FriendPageOfAttribute"/> joins by itself; one object
/// serves one page.
/// </summary>
public abstract class FriendPage
{
    protected FriendForm Form { get; private set; } = null!;
    protected AppData Game => Form.apdat_;
    protected Canvas Keys => Form.canvas_;
    protected GameView View => Form.view_;
    protected static MyFriend Friends => MyFriend.GetInstance();

    /// <summary>The labels of both soft keys, by their numbers in <see cref="AppData.softLabels_"/>.</summary>
    public virtual (int Left, int Right) SoftLabels => (AppData.SOFT_NONE, AppData.SOFT_MODORU);

    /// <summary>There is nothing to go back to: the back key leads on, as a tap does.</summary>
    public virtual bool BackGoesOn => false;

    internal void Join(FriendForm form) => Form = form;

    public virtual void Init() { }

    /// <summary>The exchange with which the page begins. Who plays an old version updates first.</summary>
    /// <param name="failed">What follows a failure; without it the page closes, since it has nothing to show.</param>
    protected void Load(Action exchange, Action done, Action<string>? failed = null)
    {
        bool isOld = false;
        Form.Exchange(() =>
        {
            isOld = VeltaService.GetInstance().CheckVersionUp(false);
            if (!isOld)
                exchange();
        }, () =>
        {
            if (isOld)
                Replace(SubForm.MakeAppliVersionUp());
            else
                done();
        }, failed ?? (message => Replace(FriendForm.MakeErrorDialog(message))));
    }

    /// <summary>Another form takes the place of this page.</summary>
    protected void Replace(MyFormBase form)
    {
        Form.formMan_.Push(Form, form);
        Form.Pop();
    }

    /// <summary>In every frame, unless the page waits for the server.</summary>
    public virtual void Update() { }

    /// <summary>In a square of 240 × 240 in the middle of the screen.</summary>
    public virtual void Draw(Graphics g) { }
}

/// <summary>Says which pages a <see cref="FriendPage"/> serves: one or several of the TYPE_ numbers of <see cref="FriendForm"/>.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class FriendPageOfAttribute(params int[] types) : Attribute
{
    public int[] Types { get; } = types;
}

static class FriendPages
{
    static readonly Dictionary<int, Type> types_ = AssemblyUtil.FindTypesBasedOn<FriendPage>()
        .SelectMany(static type => (type.GetCustomAttribute<FriendPageOfAttribute>()?.Types ?? []).Select(kind => (kind, type)))
        .ToDictionary(static entry => entry.kind, static entry => entry.type);

    public static bool Exists(int type) => types_.ContainsKey(type);

    public static FriendPage Create(int type) => types_.TryGetValue(type, out var page)
        ? (FriendPage)Activator.CreateInstance(page)!
        : throw new ArgumentException($"the friend screen has no page {type}");
}
