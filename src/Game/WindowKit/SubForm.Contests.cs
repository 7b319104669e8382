namespace Town;

/// <summary>The scenes of a contest that a resident enters.</summary>
public partial class SubForm
{
    /// <summary>A resident looks for rivals and sets out.</summary>
    public static SubForm MakeContestGo(int contestId, Entity ent) => new(TYPE_CONTEST_GO) { entity_ = ent, value5_ = contestId };

    /// <summary>The way to a contest that is decided.</summary>
    public static SubForm MakeContestGo(ContestMatch match) => new(TYPE_CONTEST_GO) { arg_ = match };

    public static SubForm MakeContestHall(ContestMatch match) => new(TYPE_CONTEST_HALL) { arg_ = match };
}
