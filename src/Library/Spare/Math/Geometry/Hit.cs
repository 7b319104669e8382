namespace VeltaLibrary;

/// <summary>Whether and where a test hit.</summary>
public struct Hit
{
    PointF crossPoint_;
    float deltaTime_;
    readonly bool assign_;

    public Hit(bool isHit)
        : this(float.NaN, float.NaN, float.NaN, isHit ? 1 : float.NaN)
    {
    }

    public Hit(PointF cross, float deltaTime)
    {
        crossPoint_ = cross;
        deltaTime_ = deltaTime;
        assign_ = true;
    }

    public Hit(float x, float y, float h, float deltaTime)
        : this(new PointF(x, y, h), deltaTime)
    {
    }

    public PointF CrossPoint
    {
        readonly get => crossPoint_;
        set => crossPoint_ = value;
    }

    /// <summary>1 for a plain hit, the place along the segment where the test has one, NaN for a miss.</summary>
    public float DeltaTime
    {
        readonly get => deltaTime_;
        set => deltaTime_ = value;
    }

    public readonly bool IsHit => assign_ && !float.IsNaN(deltaTime_);

    public static explicit operator bool(Hit hit) => hit.IsHit;

    public static implicit operator Hit(bool isHit) => new(isHit);

    public static bool operator true(Hit hit) => hit.IsHit;

    public static bool operator false(Hit hit) => !hit.IsHit;

    public static bool operator !(Hit hit) => !hit.IsHit;
}
