namespace Town;

/// <summary>The function keys of a developer's game, and what they show over the screen.</summary>
public static class DeveloperOverlays
{
    /// <summary>Overlays on the map.</summary>
    static readonly (HostKey Key, int Bits)[] mapKeys_ =
    [
        (HostKey.F2, DebugVisualizeSystem.DEBUG_DISP_HUMAN_INFO | DebugVisualizeSystem.DEBUG_DISP_STAMINA_GAUGE),
        (HostKey.F3, DebugVisualizeSystem.DEBUG_DISP_NODE_CONNECT),
        (HostKey.F4, DebugVisualizeSystem.DEBUG_DISP_VEHICLE_NODE_CONNECT | DebugVisualizeSystem.DEBUG_DISP_NODE_COST),
        (HostKey.F5, DebugVisualizeSystem.DEBUG_DISP_CHIP_RECT | DebugVisualizeSystem.DEBUG_DISP_MAP_CHIP | DebugVisualizeSystem.DEBUG_DISP_ENTITY_INFO),
        (HostKey.F10, DebugVisualizeSystem.DEBUG_DISP_ASTAR),
    ];

    static bool showsDevices_;

    /// <summary>Once for every picture: between two steps of the town a key may come and go.</summary>
    public static void TakeKeys()
    {
        if (!Config.DEBUG)
            return;
        if (KInput.GetKeyDown(HostKey.F1))
            Profiler.ChangePattern();
        if (KInput.GetKeyDown(HostKey.F6))
            Canvas.GetInstance().ChangeJoystickButtonType();
        if (KInput.GetKeyDown(HostKey.F7))
            Canvas.GetInstance().CaptureStart();
        if (KInput.GetKeyDown(HostKey.F8))
            GamePad.GetInstance().SetVisibleTouchRange(!GamePad.GetInstance().IsVisibleTouchRange());
        if (KInput.GetKeyDown(HostKey.Insert))
            GamePad.GetInstance().NextLayout();
        if (KInput.GetKeyDown(HostKey.F9))
            showsDevices_ = !showsDevices_;
        foreach (var (key, bits) in mapKeys_)
            if (KInput.GetKeyDown(key) && World.world.HasSystem(typeof(DebugVisualizeSystem)))
                World.world.GetSystem<DebugVisualizeSystem>().SwitchDebug(bits);
    }

    public static void Draw(Graphics g)
    {
        if (!showsDevices_)
            return;
        Canvas.GetInstance().DrawDebugInfo(g, -1, -1);
        Canvas.GetInstance().DrawDebugForm(g);
    }
}
