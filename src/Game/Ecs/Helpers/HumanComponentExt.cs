/*
 * Answers questions about a person from its state, flags and CharaData, and edits scripts, the
 * list of commands that drives it. Whatever adds a command gets the list through Wake, which
 * disturbs the person first; removing commands reads scripts directly and wakes nobody. A new way
 * to add commands must go through Wake too, or a person resting at home is not woken for it.
 */
namespace Town;

/// <summary>Questions about a person, and the list of commands that drives it.</summary>
public static partial class HumanComponentExt
{
    public static CharaData GetChara(this HumanComponent human) => Data.charaData[human.dataId];

    public static string GetName(this HumanComponent human) => human.GetChara().GetPlayerCharaName();

    /// <summary>
    /// There is no flag for marriage: the answer follows the engagement at each call.
    /// </summary>
    public static bool IsMarried(this HumanComponent human) => human.engagement.IsAlive();

    public static void ChangeState(this HumanComponent human, int state) => human.state = state;

    public static bool CheckHome(this HumanComponent human) => human.state == HumanSystem.STATE_HOME;

    public static bool isTourism(this HumanComponent human) => human.Check(HumanSystem.FLAG_TOURISM);

    /// <summary>
    /// Both flags go into a single Check, so Check decides how a mask of two is judged.
    /// </summary>
    public static bool isNetAppaerBuildGoEnable(this HumanComponent human) =>
        human.Check(HumanSystem.FLAG_NET_TOURISM_APPER | HumanSystem.FLAG_NO_APEEAR_BUILDING);

    /// <summary>How many of the dreams of a person have come true.</summary>
    public static int DreamClearCount(this HumanComponent human)
    {
        var chara = human.GetChara();
        // The job counts as one dream and each finished place as one more: a finished job with
        // places true, false, true gives 3. A missing list of places adds nothing.
        int count = chara.dreamFinishJob_ ? 1 : 0;
        foreach (bool finished in chara.dreamFinishPlace_ ?? [])
            if (finished)
                count++;
        return count;
    }

    public static bool DreamCompleted(this HumanComponent human)
    {
        var chara = human.GetChara();
        // IndexOf gives -1 when no place is unfinished. With a missing or empty list the job alone
        // decides.
        return chara.dreamFinishJob_ && Array.IndexOf(chara.dreamFinishPlace_ ?? [], false) < 0;
    }

    /// <summary>Dresses a person.</summary>
    public static void ChangeHuman(this HumanComponent human, int id, int[] frontResIds, int[] frontImgIds, int[] backResIds, int[] backImgIds)
    {
        // The arrays are kept, not copied, so a later write into one of them changes this person's
        // looks as well.
        human.frontResIds = frontResIds;
        human.frontImgIds = frontImgIds;
        human.backResIds = backResIds;
        human.backImgIds = backImgIds;
    }

    public static void AddCommand(this HumanComponent human, int[] command, bool first) => Wake(human).Put(command, first);
    public static void AddCommandFirst(this HumanComponent human, int[] command) => Wake(human).Insert(0, command);
    public static void AddCommandLast(this HumanComponent human, int[] command) => Wake(human).Add(command);
    /// <summary>
    /// An index equal to the length of the list appends; a negative or larger one throws, but the
    /// person has been woken by then.
    /// </summary>
    public static void InsertCommand(this HumanComponent human, int[] command, int index) => Wake(human).Insert(index, command);

    /// <summary>Wakes a person who rests at home: there is a command for it.</summary>
    static List<int[]> Wake(HumanComponent human)
    {
        human.Disturb();
        return human.scripts;
    }

    /// <summary>
    /// Later commands move forward by one, so indexes noted before are out of step.
    /// </summary>
    public static void RemoveCommandAt(this HumanComponent human, int index) => human.scripts.RemoveAt(index);

    /// <summary>Removes the first command of a kind.</summary>
    public static void RemoveCommand(this HumanComponent human, int scr) => human.scripts.RemoveKind(scr);

    /// <summary>
    /// A person without a list is accepted here, unlike in RemoveCommandAt.
    /// </summary>
    public static void RemoveAllCommands(this HumanComponent human) => human.scripts?.Clear();
}
