/*
 * Connects the window to the view's touches. GetTouchValue and SetTouchValue map the kind of value
 * in the upper bits to a field such as select_ or page_, and leave unknown kinds to the base
 * class. OnTouchEvent first sorts out special windows, lets AnswerClick give sound and effect, and
 * then acts by the id of the touched component. On the way it writes its progress to errLine_,
 * which ToString prints.
 */
namespace Town;

// What touches on the window do before the game's surface handles them.
public partial class SubForm
{
    const int EffectOffset = 24;
    const int MiniMenuSelect = 4;

    // Error reports tell what the kind was at, if it notes it, and how far the last touch got.
    public int errFunc_;
    /// <summary>
    /// Marks of progress, not lines of source. Several branches share 9000, so read it together
    /// with type_.
    /// </summary>
    public int errLine_;

    /// <summary>
    /// The low 16 bits are masked off before the choice, so VALUE_SELECT | 3 reads select_ just as
    /// VALUE_SELECT does.
    /// </summary>
    public override int GetTouchValue(int type, int index) => (type & ~0xFFFF) switch
    {
        GameView.VALUE_SELECT => select_,
        GameView.VALUE_SELECT2 => select2_,
        GameView.VALUE_SELECT3 => select3_,
        GameView.VALUE_SCROLL => scrollValue_,
        GameView.VALUE_PAGE => page_,
        GameView.VALUE_FOCUS => focus_,
        GameView.VALUE_MINI_MENU_SELECT => MiniMenuSelect,
        _ => base.GetTouchValue(type, index),
    };

    public override void SetTouchValue(int type, int value)
    {
        switch (type & ~0xFFFF)
        {
            case GameView.VALUE_SELECT: select_ = value; break;
            case GameView.VALUE_SELECT2: select2_ = value; break;
            case GameView.VALUE_SELECT3: select3_ = value; break;
            case GameView.VALUE_SCROLL: scrollValue_ = value; break;
            case GameView.VALUE_PAGE: page_ = value; break;
            case GameView.VALUE_FOCUS: focus_ = value; break;
            // Accepted and dropped, without reaching the base class: the mini menu's selection
            // still reads as 4 after a write.
            case GameView.VALUE_VISIBLE_FLOOR or GameView.VALUE_MINI_MENU_SELECT or GameView.VALUE_PRESENT: break;
            default: base.SetTouchValue(type, value); break;
        }
    }

    public override bool OnTouchEvent(TouchEvent e)
    {
        errLine_ = 1000;
        if (e?.component is not { } touched)
            return false;
        if (type_ == TYPE_LOGIN_BONUS_BASE)
            return true;
        errLine_ = 2000;
        // Assigns and returns at once, so an enter on this window never reaches its scroll list.
        if (type_ == TYPE_TOWN_PROJECT_LIST && e.type == TouchEvent.TYPE_ENTER)
            return bool2_ = true;

        errLine_ = 3000;
        if (e.type == TouchEvent.TYPE_CLICK)
            AnswerClick(touched);
        errLine_ = 5000;
        switch (touched.id)
        {
            case GameView.ID_CAMERA:
                errLine_ = 6000;
                scrollList_?.OnTouchCamera(e.type, touched.value, e);
                return false;
            case GameView.ID_LIST:
                errLine_ = 7000;
                scrollList_?.OnTouchList(e.type, touched.value, e);
                return true;
            case GameView.ID_BUTTON:
                errLine_ = 8000;
                if (e.type == TouchEvent.TYPE_CLICK)
                    buttonValue_ = touched.value & 0xFFFF;
                errLine_ = 9000;
                return true;
            // With another kind of window or value the same id falls to the default, which returns
            // true.
            case GameView.ID_DLGSEL when type_ == TYPE_BUILD && (touched.value & ~0xFFFF) == GameView.VALUE_SELECT:
                errLine_ = 9000;
                // The mask keeps the tab within 0 to 3, so aryList_ needs an entry for each tab
                // offered.
                if (e.type is TouchEvent.TYPE_UP or TouchEvent.TYPE_ENTER)
                    ChangeTab(touched.value & 3);
                return false;
            default:
                errLine_ = type_ == TYPE_BUILD ? 9000 : 10001;
                return true;
        }
    }

    void AnswerClick(TouchComponent touched)
    {
        if (touched.id is GameView.ID_DLGSEL or GameView.ID_DLGSEL2 or GameView.ID_KEYCLICK or GameView.ID_LIST)
            apdat_.PlaySe(AppData.RESSOUND_SND_SE_CLICK_LOW);
        errLine_ = 4000;
        view_.AddEffect(TouchEffect.ID_BUTTON, view_.lastTouchX - EffectOffset, view_.lastTouchY - EffectOffset, GameView.TEX_TOUCH, touched);
    }

    /// <summary>Shows another tab of the list from its start.</summary>
    void ChangeTab(int tab)
    {
        // Enter and up may both report the same tab; without this the second would throw the
        // scroll position back again.
        if (tab == select_ || scrollList_ == null || aryList_ == null)
            return;
        select_ = tab;
        scrollList_.SetElementsNum(aryList_[tab].Count);
        scrollList_.SetElementsMaxNum(aryList_[tab].Count);
        scrollList_.ResetScroll();
        select2_ = 0;
        if (view_.GetComponent(GameView.ID_DLGSEL, tab | GameView.VALUE_SELECT) is { } button)
            view_.AddEffect(TouchEffect.ID_BUILDTAB, button.paintX, button.paintY, -1, button);
    }
}
