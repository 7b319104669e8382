/*
 * Builds commands as int arrays from CommandPool, the SCR_ kind first and its numbers after it,
 * and hands them to AddCommand, AddCommandLast or InsertCommand, which wake the person and change
 * the list. Arrays are reused, so nobody may hold on to one after CommandPool.Put. Saved commands
 * are read by position, so a new order or length would change their meaning. The chat command
 * stores true as 0 and false as 1; its 8 numbers are the most that Take accepts, as a ninth would
 * index past the pool's stacks.
 */
namespace Town;

/// <summary>The commands themselves. Saves hold them number by number; zeros at their end are counters of the person system.</summary>
public static partial class HumanComponentExt
{
    /// <summary>
    /// The least value for the third number of a leave command; the fourth keeps the time as it was
    /// given.
    /// </summary>
    const int MinLeaveTime = 10;

    /// <summary>
    /// Take writes over each number of a spare array of just this length, so nothing of its former
    /// command remains.
    /// </summary>
    public static void AddCommandMove(this HumanComponent human, int x, int y, int rapid, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_MOVE, x, y, rapid), first);

    /// <summary>
    /// Five numbers where a plain move has four: both counters at the end start at 0.
    /// </summary>
    public static void AddCommandMoveRoute(this HumanComponent human, int x, int y, int rapid, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_MOVE_ROUTE, x, y, 0, 0), first);

    public static void AddCommandRotate(this HumanComponent human, int dir, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_ROTATE, dir, 0), first);
    /// <summary>
    /// The index refers to the list as it is at this moment. To insert a rotation and then a wait
    /// behind it at place 2, pass 2 and then 3; passing 2 twice puts the wait in front.
    /// </summary>
    public static void InsertCommandRotate(this HumanComponent human, int dir, int index) => human.InsertCommand(CommandPool.Take(HumanSystem.SCR_ROTATE, dir, 0), index);
    /// <summary>
    /// Always goes last, so the state changes only when the person comes to this command.
    /// ChangeState sets it at once and does not wake the person.
    /// </summary>
    public static void AddCommandState(this HumanComponent human, int state) => human.AddCommandLast(CommandPool.Take(HumanSystem.SCR_STATE, state, 1));
    public static void AddCommandRemove(this HumanComponent human, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_REMOVE), first);

    public static void AddCommandWait(this HumanComponent human, int wait, int stopAnimation, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_WAIT, wait, stopAnimation), first);

    public static void InsertCommandWait(this HumanComponent human, int wait, int stopAnimation, int index) =>
        human.InsertCommand(CommandPool.Take(HumanSystem.SCR_WAIT, wait, stopAnimation), index);

    public static void AddCommandAction(this HumanComponent human) => human.AddCommandLast(CommandPool.Take(HumanSystem.SCR_ACTION));

    public static void AddCommandFukidashi(this HumanComponent human, int fukiId, int fukiTime, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_FUKIDASHI, fukiId, fukiTime), first);

    /// <summary>
    /// The index stands before fukiTime here, while AddCommandFukidashi has fukiTime right after
    /// fukiId. All are ints, so a swap compiles and puts the balloon at the wrong place.
    /// </summary>
    public static void InsertCommandFukidashi(this HumanComponent human, int fukiId, int index, int fukiTime) =>
        human.InsertCommand(CommandPool.Take(HumanSystem.SCR_FUKIDASHI, fukiId, fukiTime), index);

    /// <summary>
    /// Has no choice of place: it goes behind all that waits, with its counter at 0.
    /// </summary>
    public static void AddCommandQueue(this HumanComponent human, int time) => human.AddCommandLast(CommandPool.Take(HumanSystem.SCR_QUEUE, time, 0));
    public static void AddCommandFlagOn(this HumanComponent human, int bits, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_FLAG_ON, bits), first);
    public static void AddCommandFlagOff(this HumanComponent human, int bits, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_FLAG_OFF, bits), first);
    public static void AddCommandReturn(this HumanComponent human, int reason) => human.AddCommandLast(CommandPool.Take(HumanSystem.SCR_RETURN, reason));
    /// <summary>
    /// ClearScript adds the same command but always at the end; use this one when it has to come
    /// before waiting commands. Neither empties the list at once, as RemoveAllCommands does.
    /// </summary>
    public static void AddCommandReturnQueue(this HumanComponent human, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_RETURN_QUEUE), first);

    /// <summary>Lets the person drop what it does when it comes to this command.</summary>
    public static void ClearScript(this HumanComponent human) => human.AddCommandLast(CommandPool.Take(HumanSystem.SCR_RETURN_QUEUE));

    public static void AddCommandOnVehicle(this HumanComponent human, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_ON_VEHICLE, 0), first);
    public static void AddCommandOffVehicle(this HumanComponent human, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_OFF_VEHICLE, 0), first);
    public static void AddCommandClear(this HumanComponent human, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_CLEAR), first);
    public static void AddCommandQueueRemove(this HumanComponent human, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_QUEUE_RM), first);
    public static void AddCommandDir(this HumanComponent human, int dir, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_DIR, dir), first);

    public static void AddCommandMotion(this HumanComponent human, int type, int maxFrame, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_MOTION, type, maxFrame), first);

    public static void AddCommandReturnOneStep(this HumanComponent human, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_RETURN_ONE), first);

    /// <summary>A chat with another person, named by the two halves of its id.</summary>
    public static void AddCommandStandChatting(this HumanComponent human, int humanIdHigh, int humanIdLow, int frame, bool isFavorite, bool isCharmUp,
        bool isBalloon, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_STAND_CHATTING, humanIdHigh, humanIdLow, frame, isFavorite ? 0 : 1, 0, isCharmUp ? 0 : 1, isBalloon ? 0 : 1), first);

    /// <summary>
    /// The length of the animation is looked up now and stored in the command, so the command does
    /// not follow a later change of the sprite. A sprite that is not found gives length 0.
    /// </summary>
    public static void AddCommandAnimation(this HumanComponent human, int sebId, int oldSebId, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_ANIMATION, sebId, oldSebId, 0, SpritePart.FindSeb(AppData.GetInstance().resChara_, sebId)?.GetMaxFrame() ?? 0), first);

    /// <summary>
    /// The other person is named by the two halves of its id, as in a chat, because a command holds
    /// only ints. The place follows, and then a counter at 0.
    /// </summary>
    public static void AddCommandMeet(this HumanComponent human, int humanIdHigh, int humanIdLow, int x, int y, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_MEET, humanIdHigh, humanIdLow, x, y, 0), first);

    public static void AddCommandGoRendezvous(this HumanComponent human, bool first) => human.AddCommand(CommandPool.Take(HumanSystem.SCR_RENDEZVOUS), first);

    /// <summary>
    /// The numbers are stored in another order than the parameters: motion, raised time, given
    /// time, comment. A time of 4 is stored as 10 and 4, a time of 30 as 30 and 30.
    /// </summary>
    public static void AddCommandLeave(this HumanComponent human, int comment, int motion, int time, bool first) =>
        human.AddCommand(CommandPool.Take(HumanSystem.SCR_LEAVE, motion, Math.Max(time, MinLeaveTime), time, comment), first);
}
