namespace Town;

// What the player is doing with the town.
public sealed partial class GameForm
{
    public override void ChangeState(int state)
    {
        PreChangeState();
        bool canGoBack = state is STATE_BUILD or STATE_BUILD_ROAD or STATE_DESTRUCT or STATE_REPLACE or STATE_NET_PLACE_SELECT or STATE_CAPTURE;
        SetSoftLabel(AppData.SOFT_NONE, canGoBack ? AppData.SOFT_MODORU : AppData.SOFT_NONE, -1, -1);
        dialog_ = null;
        state_ = state;
        ChangedState();
        updateStaticRenderCount_ = 1;
    }

    void PreChangeState()
    {
        switch (state_)
        {
            case STATE_BUILD:
                EnableSystem(typeof(ChipPlaceSystem), false);
                break;
            case STATE_DESTRUCT:
                EnableSystem(typeof(DestructSystem), false);
                if (World.world.HasSystem(typeof(RailRemoveSystem)))
                    World.world.GetSystem<RailRemoveSystem>().RemoveInvalidRails();
                break;
            case STATE_REPLACE:
                EnableSystem(typeof(ReplaceSystem), false);
                break;
            case STATE_CAPTURE_EXE:
                World.world.systemManager.PauseSystems(false);
                break;
        }
    }

    void ChangedState()
    {
        switch (state_)
        {
            case STATE_BUILD:
                EnableSystem(typeof(ChipPlaceSystem), true);
                CentreCursor();
                apdat_.ResetImageAnimation();
                break;
            case STATE_DESTRUCT:
                EnableSystem(typeof(DestructSystem), true);
                World.world.GetSystem<DestructSystem>().SetUp();
                CentreCursor();
                break;
            case STATE_REPLACE:
                EnableSystem(typeof(ReplaceSystem), true);
                World.world.GetSystem<ReplaceSystem>().SetUp();
                CentreCursor();
                break;
            case STATE_CAPTURE:
                World.world.systemManager.PauseSystems(true);
                break;
        }
    }

    void CentreCursor() => SetCursor(camX_ + GetGameWidth() / 2, camY_ + GetGameHeight() / 2);

    /// <summary>Not every town has every system.</summary>
    static void EnableSystem(Type system, bool enable)
    {
        if (!World.world.HasSystem(system))
            return;
        if (enable)
            World.world.systemManager.EnableSystem(system);
        else
            World.world.systemManager.DisableSystem(system);
    }

    public bool DestructMode()
    {
        ChangeState(STATE_DESTRUCT);
        return true;
    }

    public bool ReplaceMode()
    {
        ChangeState(STATE_REPLACE);
        return true;
    }

    /// <summary>The player chooses an area of a net town.</summary>
    public bool NetSelectAreaMode()
    {
        ChangeState(STATE_NET_PLACE_SELECT);
        EnableSystem(typeof(LandParameterSystem), false);
        EnableSystem(typeof(PathFindingSystem), false);
        World.world.GetSystem<NetTownSystem>().ChangeMode(NetTownSystem.MODE_AREA_SELECT);
        return true;
    }

    public override void StartAreaProductionMode()
    {
        ChangeState(STATE_AREA_PROC);
        World.world.systemManager.PauseSystems(true);
        EnableSystem(typeof(ButtonSystem), false);
        SetTouchEnable(false);
    }

    public override void EndOpenProductionMode()
    {
        ChangeState(STATE_MAIN);
        World.world.systemManager.PauseSystems(false);
        EnableSystem(typeof(ButtonSystem), true);
        SetTouchEnable(true);
    }

    /// <returns>True when a soft key ends the frame.</returns>
    bool TakeSoftKeys()
    {
        if (apdat_.IsPushSoftLabel(AppData.SOFT_MENU))
        {
            formMan_.Push(this, new SubForm(SubForm.TYPE_MAIN_MENU));
            return true;
        }
        if (apdat_.IsPushSoftLabel(AppData.SOFT_SAVE))
        {
            formMan_.Push(this, new SubForm(SubForm.TYPE_SAVE));
            return true;
        }
        if (apdat_.IsPushSoftLabel(AppData.SOFT_MODORU))
        {
            if (GivesUpRange())
                return true;
            GoBack();
            ChangeState(STATE_MAIN);
            return true;
        }
        if (!apdat_.IsPushSoftLabel(AppData.SOFT_CLOSE))
            return false;
        if (state_ == STATE_BUILD)
        {
            formMan_.ClearTmpStack();
            ChangeState(STATE_MAIN);
        }
        return true;
    }

    /// <summary>The first step back leads out of a range that has been begun, the next one out of the state.</summary>
    bool GivesUpRange() => state_ switch
    {
        STATE_BUILD => ChipPlaceSystem.GiveUpRange(),
        STATE_DESTRUCT => World.world.GetSystem<DestructSystem>().GiveUpRange(),
        _ => false,
    };

    /// <summary>The window that led into this state comes back.</summary>
    void GoBack()
    {
        switch (state_)
        {
            case STATE_BUILD or STATE_DESTRUCT or STATE_REPLACE:
                ShowParkedWindow();
                if (apdat_.eventCheckTownChange_ && apdat_.GetAutoSaveLevel() == AppData.AUTO_SAVE_HIGH)
                    apdat_.SetAutoSave();
                break;
            case STATE_NET_PLACE_SELECT when formMan_.GetTmpStackCount() == 0:
                LeaveAreaSelection();
                break;
            case STATE_NET_PLACE_SELECT:
                if (ShowParkedWindow())
                {
                    EnableSystem(typeof(LandParameterSystem), true);
                    EnableSystem(typeof(PathFindingSystem), true);
                }
                break;
            case STATE_CAPTURE:
                FinishCapture();
                break;
        }
    }

    /// <summary>The player thinks again about the town, unless a call for help has led there.</summary>
    void LeaveAreaSelection()
    {
        int map = GameNetwork.evMapData?.mapId ?? 0;
        if (map == 0 || GameNetwork.recruitData?.mapId == map)
            apdat_.SwitchToMainGame();
        else
            Push(map == -1 ? SubForm.MakeNetFirstSelectOwner() : SubForm.MakeNetFirstSelectRecruit());
    }

    bool ShowParkedWindow()
    {
        if (formMan_.PopTmpStack() is not SubForm { id_: AppData.FORMID_SUB } window)
            return false;
        formMan_.Push(this, window);
        return true;
    }
}
