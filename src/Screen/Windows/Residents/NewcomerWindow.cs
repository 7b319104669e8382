/*
 * Runs the arrival of a newcomer, from the search in the dark to the greeting. Init prepares the
 * texts, the crowd and the confetti and deletes the newcomer's reservation; Update then calls
 * Search until isFound_ is set, and TakeKeys from then on. frame_ counts the frames of the current
 * phase and starts again at zero when the newcomer is found, which the drawing half relies on.
 * Greeting plays a dream event, pushes the dream list and closes this window, while renaming
 * leaves it open.
 */
namespace Town;

/// <summary>A newcomer on the stage, cheered by the whole town. The player may give it another name; then it tells its dreams.</summary>
[WindowKindOf(SubForm.TYPE_MOVEIN_PRODUCTION)]
public sealed partial class NewcomerWindow : SceneKind
{
    const int SearchFrames = 60, ButtonFrames = 5;
    const int FanfareJingle = 6;
    const int OneLine = 17, OneLatinLine = 40;
    /// <summary>
    /// The values matter: Greet - button_ in TakeKeys switches between 1 and 0.
    /// </summary>
    const int Rename = 0, Greet = 1;

    /// <summary>Newcomers in a row speak of their dreams in other words.</summary>
    static readonly int[] dreamWords_ = [AppData.EVENT_DREAM_ANNOUNCE, .. Enumerable.Range(AppData.EVENT_DREAM_ANNOUNCE_MORE, 6)];

    readonly Crowd crowd_ = new();
    int frame_, button_;
    bool isFound_, showsCursor_;
    string comment_ = "", count_ = "", age_ = "";

    Entity Newcomer => Form.entity_!;
    CharaData Chara => Form.character_!;

    public override void Init()
    {
        (frame_, isFound_) = (0, false);
        (button_, showsCursor_) = (Greet, false);
        crowd_.Gather(Newcomer);
        comment_ = BreakLine(Chara.GetMoveInComment());
        count_ = Language.LT("<0>人目の転入", HumanSystem.CountResidents())!;
        age_ = Language.LT("年代  <0>", CharaData.GetAgeName(Chara.age))!;
        Form.InitConfetti();
        // The newcomer has arrived, so the reservation must go; a world without a BuildingSystem
        // has none to delete.
        if (World.world.HasSystem(typeof(BuildingSystem)))
            World.world.GetSystem<BuildingSystem>().DeleteMoveInReserve(Chara.id);
        if (Game.GetAutoSaveLevel() == AppData.AUTO_SAVE_HIGH)
            Game.SetAutoSave();
    }

    /// <summary>A long line breaks where it leaves the shortest halves: after a sign in Japanese, which would break within a word, else between words.</summary>
    static string BreakLine(string text)
    {
        bool japanese = Language.Japanese();
        if (text.Length <= (japanese ? OneLine : OneLatinLine))
            return text;
        string ends = japanese ? "、。!?…" : " ";
        // The full length stands for "no break found", and any allowed break beats it. In a text
        // of 20 with breaks at 8 and 14, the longer halves are 12 and 14, so 8 wins; on a tie the
        // earlier one stays.
        int best = text.Length;
        for (int i = 1; i < text.Length; i++)
            if (ends.Contains(text[i - 1]) && Math.Max(i, text.Length - i) < Math.Max(best, text.Length - best))
                best = i;
        return best == text.Length ? text : $"{text[..best]}<br>{text[best..].TrimStart()}";
    }

    public override void Update()
    {
        frame_++;
        if (isFound_)
        {
            Form.UpdateConfetti();
            TakeKeys();
        }
        else
            Search();
    }

    void Search()
    {
        // Update counts before it calls this, so the first call sees frame 1, not 0.
        if (frame_ == 1)
            Game.PlayJingle(AppData.RESSOUND_SND_SE_DRUM_ROLL);
        // Skips the rest of the search by jumping to its last frame. Math.Max keeps a press after
        // that frame from setting the count back and playing the fanfare twice.
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            frame_ = Math.Max(frame_, SearchFrames);
        // Frame 60 swaps the drum roll for the fanfare, and the next update begins the second
        // phase. The frame between them lets DrawSearch show the rising flash.
        if (frame_ == SearchFrames)
        {
            Game.StopSe(AppData.RESSOUND_SND_SE_DRUM_ROLL);
            Game.PlayJingle(FanfareJingle);
        }
        else if (frame_ > SearchFrames)
            (frame_, isFound_) = (0, true);
    }

    void TakeKeys()
    {
        // With two buttons left and right do the same. The cursor stays hidden until one of them
        // is used.
        if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT) || Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            (button_, showsCursor_) = (Greet - button_, true);
        // The two direct keys come before the select key, which presses the button under the
        // cursor; -1 means that nothing was pressed.
        int pressed = Keys.CheckKeyPulse(Canvas.KEY_USER2) ? Rename : Keys.CheckKeyPulse(Canvas.KEY_USER3) ? Greet : Keys.CheckKeyPulse(Canvas.KEY_SELECT) ? button_ : -1;
        if (pressed == Rename)
            Game.ChangeFullName(Newcomer);
        else if (pressed == Greet && frame_ > ButtonFrames)
        {
            // The number of residents picks the event, so each further resident moves on to the
            // next of the seven entries and then around again.
            Game.ExecEvent(dreamWords_[HumanSystem.CountResidents() % dreamWords_.Length], null, "", Newcomer);
            Form.Push(SubForm.MakeDreamList(Newcomer, closesAtOnce: true));
            Form.PopAtOnce();
        }
    }
}
