namespace Desktop;

/// <summary>One voice. The game sets it from the UI thread, the mixer plays it on its own; both under the mixer's lock.</summary>
sealed class AudioVoice(AudioMixer mixer) : IAudioSource
{
    const int BlockFrames = 1024;

    // The first frame repeats the last one of the block before, so that a step across the border has both neighbours.
    readonly float[] block_ = new float[(BlockFrames + 1) * 2];
    ISampleReader? reader_;
    long? seek_;
    AudioClip? clip_;
    int blockLength_;
    double at_;
    long blockStart_;
    float pitch_ = 1;

    public bool Loop { get; set; }
    public float Volume { get; set; } = 1;
    public bool Mute { get; set; }
    public bool IsPlaying { get; private set; }

    /// <summary>Clamped to what sounds at all; a negative pitch isn't played.</summary>
    public float Pitch
    {
        get => pitch_;
        set => pitch_ = float.IsNaN(value) ? 1 : Math.Clamp(value, 0, 8);
    }

    public IAudioClip? Clip
    {
        get => clip_;
        set
        {
            lock (mixer.Lock)
            {
                if (clip_ == value)
                    return;
                StopPlaying();
                clip_ = (AudioClip?)value;
            }
        }
    }

    public float Time
    {
        get
        {
            lock (mixer.Lock)
                return clip_ == null ? 0 : (float)((blockStart_ + at_) / clip_.Rate);
        }
        set
        {
            lock (mixer.Lock)
                if (clip_ != null)
                    SeekTo((long)(Math.Clamp(value, 0, clip_.Length) * clip_.Rate));
        }
    }

    public void Play()
    {
        lock (mixer.Lock)
            IsPlaying = clip_ != null;
        mixer.Wake();
    }

    public void Pause() => IsPlaying = false;

    public void Stop()
    {
        lock (mixer.Lock)
            StopPlaying();
    }

    public void Dispose()
    {
        lock (mixer.Lock)
        {
            StopPlaying();
            mixer.Remove(this);
        }
    }

    /// <summary>Adds this voice to the output. Called by the mixer under its lock.</summary>
    public void Mix(Span<float> output, int rate)
    {
        if (!IsPlaying || clip_ == null)
            return;
        float volume = Mute ? 0 : Math.Clamp(Volume, 0, 1);
        double step = (double)clip_.Rate / rate * pitch_;
        if (volume == 0)
        {
            PassUnheard(clip_.FrameCount, output.Length / 2 * step);
            return;
        }
        reader_ ??= clip_.Open();
        if (seek_ is { } frame)
            reader_.Seek(frame);
        seek_ = null;
        for (int i = 0; i < output.Length; i += 2)
        {
            while (at_ >= blockLength_)
                if (!ReadBlock())
                    return;
            int index = (int)at_ * 2;
            float part = (float)(at_ - (int)at_);
            output[i] += volume * (block_[index] + (block_[index + 2] - block_[index]) * part);
            output[i + 1] += volume * (block_[index + 1] + (block_[index + 3] - block_[index + 1]) * part);
            at_ += step;
        }
    }

    /// <summary>Nobody hears it: its time passes, and nothing is decoded.</summary>
    void PassUnheard(long length, double frames)
    {
        double at = blockStart_ + at_ + frames;
        if (at >= length && !Loop)
        {
            StopPlaying();
            return;
        }
        at %= length;
        SeekTo((long)at);
        at_ = at - (long)at;
    }

    bool ReadBlock()
    {
        (block_[0], block_[1]) = (block_[blockLength_ * 2], block_[blockLength_ * 2 + 1]);
        int count = reader_!.Read(block_.AsSpan(2));
        if (count > 0)
        {
            at_ -= blockLength_;
            blockStart_ += blockLength_;
            blockLength_ = count;
            return true;
        }
        if (!Loop || blockStart_ + blockLength_ == 0)
        {
            StopPlaying();
            return false;
        }
        reader_.Seek(0);
        at_ -= blockLength_;
        blockStart_ = blockLength_ = 0;
        return true;
    }

    /// <summary>The mixer goes there: the game doesn't wait for the decoder.</summary>
    void SeekTo(long frame)
    {
        seek_ = frame > 0 || reader_ != null ? frame : null;
        (blockStart_, blockLength_, at_) = (frame, 0, 0);
        (block_[0], block_[1]) = (0, 0);
    }

    void StopPlaying()
    {
        IsPlaying = false;
        reader_?.Dispose();
        reader_ = null;
        seek_ = null;
        (blockStart_, blockLength_, at_) = (0, 0, 0);
        (block_[0], block_[1]) = (0, 0);
    }
}
