/*
 * Answers questions about an enemy's counters and home, and edits scripts, the list of int arrays
 * that drives it. A command begins with its SCR_ kind from EventEnemySystem, and its numbers
 * follow in a fixed order. The helpers named after a kind only build such an array and pass it to
 * AddCommand, AddCommandLast or InsertCommand; nothing is carried out here. Those with a "first"
 * flag hand it on to Put, while the others place the command last or at a given index.
 */
namespace Town;

/// <summary>Questions about an enemy of an event town, and the list of commands that drives it.</summary>
public static class EventEnemyComponentExt
{
    const int ACTION_COUNT_MAX = 11;

    /// <summary>
    /// The dataId is a plain index into the table, so it must be valid before CollisionOver or
    /// HaveMyHome can be trusted with questions about data.
    /// </summary>
    public static EventMapObstructData GetChara(this EventEnemyComponent enemy) => Data.eventMapObstructData[enemy.dataId];

    /// <summary>
    /// Works at once and leaves the list alone; AddCommandState puts the change behind the commands
    /// already waiting.
    /// </summary>
    public static void ChangeState(this EventEnemyComponent enemy, int state) => enemy.state = state;

    /// <summary>
    /// The limit itself counts as over: 10 actions give false, 11 give true.
    /// </summary>
    public static bool ActionNumOver(this EventEnemyComponent enemy) => enemy.actionCount_ >= ACTION_COUNT_MAX;

    /// <summary>
    /// The limit comes from the data of this enemy: with power1 at 3 the third collision gives
    /// true, and with 0 it is true from the start.
    /// </summary>
    public static bool CollisionOver(this EventEnemyComponent enemy) => enemy.collisionCount_ >= enemy.GetChara().power1;

    /// <summary>Whether the place that the enemy came from still stands.</summary>
    public static bool HaveMyHome(this EventEnemyComponent enemy)
    {
        // An enemy without a house, a place without an entity and an entity without a chip all
        // count as having no home.
        if (enemy.myHouse is not { } house || MapSystem.GetMapChip(house, true)?.mapChip is not { } chip)
            return false;
        var data = chip.GetData();
        // Looks at the chip that is there now, so a different chip on the same place counts only
        // if it is an obstacle or has event building data too.
        return data.type == MapChipData.TYPE_OBSTACLE || data.hasEventMapBuilData();
    }

    public static void AddCommand(this EventEnemyComponent enemy, int[] command, bool first) => enemy.scripts.Put(command, first);
    public static void AddCommandFirst(this EventEnemyComponent enemy, int[] command) => enemy.scripts.Insert(0, command);
    public static void AddCommandLast(this EventEnemyComponent enemy, int[] command) => enemy.scripts.Add(command);
    /// <summary>
    /// The index may run from 0 to the length of the list, where the length itself appends;
    /// anything else throws. Later commands move back by one.
    /// </summary>
    public static void InsertCommand(this EventEnemyComponent enemy, int[] command, int index) => enemy.scripts.Insert(index, command);
    /// <summary>
    /// Later commands move forward by one, so remove several from the highest index down.
    /// </summary>
    public static void RemoveCommandAt(this EventEnemyComponent enemy, int index) => enemy.scripts.RemoveAt(index);

    /// <summary>Removes the first command of a kind.</summary>
    public static void RemoveCommand(this EventEnemyComponent enemy, int scr) => enemy.scripts.RemoveKind(scr);

    /// <summary>
    /// A missing list is accepted here, whereas AddCommandFirst and AddCommandLast need one.
    /// </summary>
    public static void RemoveAllCommands(this EventEnemyComponent enemy) => enemy.scripts?.Clear();

    /// <summary>
    /// The brackets make a new array on each call, so no two enemies share a command.
    /// </summary>
    public static void AddCommandMove(this EventEnemyComponent enemy, int x, int y, int rapid, bool first) =>
        enemy.AddCommand([EventEnemySystem.SCR_MOVE, x, y, rapid], first);

    public static void AddCommandMoveRoute(this EventEnemyComponent enemy, int x, int y, int rapid, bool first) =>
        enemy.AddCommand([EventEnemySystem.SCR_MOVE_ROUTE, x, y, 0, 0], first);

    public static void AddCommandRotate(this EventEnemyComponent enemy, int dir, bool first) => enemy.AddCommand([EventEnemySystem.SCR_ROTATE, dir, 0], first);

    public static void InsertCommandRotate(this EventEnemyComponent enemy, int dir, int index) =>
        enemy.InsertCommand([EventEnemySystem.SCR_ROTATE, dir, 0], index);

    /// <summary>
    /// Goes last, so the state changes only when the enemy comes to this command.
    /// </summary>
    public static void AddCommandState(this EventEnemyComponent enemy, int state) => enemy.AddCommandLast([EventEnemySystem.SCR_STATE, state, 1]);
    public static void AddCommandRemove(this EventEnemyComponent enemy, bool first) => enemy.AddCommand([EventEnemySystem.SCR_REMOVE], first);

    public static void AddCommandWait(this EventEnemyComponent enemy, int wait, int stopAnimation, bool first) =>
        enemy.AddCommand([EventEnemySystem.SCR_WAIT, wait, stopAnimation], first);

    public static void InsertCommandWait(this EventEnemyComponent enemy, int wait, int stopAnimation, int index) =>
        enemy.InsertCommand([EventEnemySystem.SCR_WAIT, wait, stopAnimation], index);

    public static void AddCommandAction(this EventEnemyComponent enemy) => enemy.AddCommandLast([EventEnemySystem.SCR_ACTION]);

    public static void AddCommandFukidashi(this EventEnemyComponent enemy, int fukiId, int fukiTime, bool first) =>
        enemy.AddCommand([EventEnemySystem.SCR_FUKIDASHI, fukiId, fukiTime], first);

    /// <summary>
    /// The index stands before fukiTime here, while AddCommandFukidashi has fukiTime right after
    /// fukiId. All are ints, so the compiler does not notice a swap.
    /// </summary>
    public static void InsertCommandFukidashi(this EventEnemyComponent enemy, int fukiId, int index, int fukiTime) =>
        enemy.InsertCommand([EventEnemySystem.SCR_FUKIDASHI, fukiId, fukiTime], index);

    public static void AddCommandFlagOn(this EventEnemyComponent enemy, int bits, bool first) => enemy.AddCommand([EventEnemySystem.SCR_FLAG_ON, bits], first);
    public static void AddCommandFlagOff(this EventEnemyComponent enemy, int bits, bool first) => enemy.AddCommand([EventEnemySystem.SCR_FLAG_OFF, bits], first);
    public static void AddCommandReturn(this EventEnemyComponent enemy, int reason) => enemy.AddCommandLast([EventEnemySystem.SCR_RETURN, reason]);
    public static void AddCommandClear(this EventEnemyComponent enemy, bool first) => enemy.AddCommand([EventEnemySystem.SCR_CLEAR], first);
    public static void AddCommandDir(this EventEnemyComponent enemy, int dir, bool first) => enemy.AddCommand([EventEnemySystem.SCR_DIR, dir], first);

    public static void AddCommandMotion(this EventEnemyComponent enemy, int type, int maxFrame, bool first) =>
        enemy.AddCommand([EventEnemySystem.SCR_MOTION, type, maxFrame], first);
}
