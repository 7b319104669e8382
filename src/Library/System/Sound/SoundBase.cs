namespace VeltaLibrary;

/// <summary>One sound.</summary>
public abstract partial class SoundBase(IAudioClip? data, int type, int loop) : IDisposable
{
    string name_ = "";
    IAudioClip? data_ = data;
    int type_ = type;
    int loop_ = loop;

    public string GetName() => name_;
    public void SetName(string name) => name_ = name;
    public IAudioClip? GetData() => data_;
    public int GetSoundType() => type_;
    public void SetSoundType(int type) => type_ = type;
    public int GetLoop() => loop_;
    public void SetLoop(int loop) => loop_ = loop;

    public virtual void Dispose()
    {
        UiThread.Run(() => data_?.Dispose());
        data_ = null;
        type_ = 0;
        GC.SuppressFinalize(this);
    }

    public override string ToString() => $"[{name_}] {base.ToString()}";
}
