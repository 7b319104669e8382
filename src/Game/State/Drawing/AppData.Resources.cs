namespace Town;

/// <summary>The loaded resource folders and their animated images.</summary>
public sealed partial class AppData
{
    const int LoadMode = 3;

    public ResourceManager? resCom_, resGame_, resFukidashi_, resChip_, resChara_, resShadow_, resNature_, resWall_, resNum_, resGauge_;
    public ResourceManager? resAnimal_, resBuilding_, resBuildNight_, resChipNight_, resVehicle_, resGadget_, resTreasure_, resStageSelect_;
    public ResourceManager? resTownBattle_, resEffect_, resChara2_, resEvMap_, resSound_, resTrain_, resMaterial_;

    readonly Lock imageAnimationLock_ = new();
    readonly Lock resSoundLock_ = new();

    /// <summary>
    /// For each folder one pair an image: kind of animation and frame. Null while animations are off.
    /// Loading threads add folders while frames are drawn: every change makes a new map.
    /// </summary>
    public volatile Dictionary<ResourceManager, int[][]>? imageAnimationInfos_;

    /// <summary>Loads a folder in place of the one that is held.</summary>
    public void LoadResource(int rsId)
    {
        if (rsId == RSRES_SOUND)
        {
            LoadSoundResource();
            return;
        }
        SetRecourceManager(rsId, ReadFolder(rsId));
        AddImageAnimation(rsId);
    }

    /// <summary>The same for the stage choice and the town battle, which hold theirs only while they show. They go on without pictures.</summary>
    public void LoadScreenResource(int rsId)
    {
        try
        {
            Folder(rsId) = ReadFolder(rsId);
            AddImageAnimation(rsId);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info($"resource folder {rsId} not loaded", e);
        }
    }

    public void UnloadScreenResource(int rsId)
    {
        RemoveImageAnimation(rsId);
        Folder(rsId)?.Dispose();
        Folder(rsId) = null;
    }

    ResourceManager ReadFolder(int rsId)
    {
        RemoveImageAnimation(rsId);
        GetResourceManager(rsId)?.Dispose();
        return OpenFolder(rsId);
    }

    public static ResourceManager OpenFolder(int rsId)
    {
        var archive = RecordStore.OpenArchive(RS_RESOURCE, rsId) ?? throw new FileNotFoundException($"The resource folder {rsId} is missing.");
        var folder = new ResourceManager();
        folder.Load(archive, LoadMode);
        return folder;
    }

    public void LoadSoundResource()
    {
        lock (resSoundLock_)
        {
            resSound_?.Dispose();
            resSound_ = new ResourceManager();
            resSound_.Load("sound", LoadMode);
            foreach (int bgm in BGM)
            {
                if (GetSound(bgm) is not { } sound)
                    continue;
                sound.SetSoundType(SoundBase.TYPE_BGM);
                sound.SetLoop(SoundBase.LOOP_INFINITY);
            }
            foreach (int se in SE)
                GetSound(se)?.SetSoundType(SoundBase.TYPE_SE);
        }
    }

    /// <summary>The screens of the stage choice and the town battle set their own folders.</summary>
    public void SetRecourceManager(int rsId, ResourceManager? res)
    {
        if (rsId is not (RSRES_STAGE_SELECT or RSRES_TOWN_BATTLE) && rsId != -1)
            Folder(rsId) = res;
    }

    public ResourceManager? GetResourceManager(int rsId) => rsId == -1 ? IApplication.GetCurrentApp()?.GetResource() : Folder(rsId);

    public ResourceManager? GetResourceManager(string? name) => GetResourceManager(GetResourceManagerID(name));

    ResourceManager? noFolder_;

    ref ResourceManager? Folder(int rsId)
    {
        switch (rsId)
        {
            case RSRES_COM or RSRES_COM2: return ref resCom_;
            case RSRES_GAME or RSRES_GAME2: return ref resGame_;
            case RSRES_FUKIDASHI: return ref resFukidashi_;
            case RSRES_CHIP: return ref resChip_;
            case RSRES_CHARA: return ref resChara_;
            case RSRES_SHADOW: return ref resShadow_;
            case RSRES_NATURE: return ref resNature_;
            case RSRES_WALL: return ref resWall_;
            case RSRES_NUM: return ref resNum_;
            case RSRES_GAUGE: return ref resGauge_;
            case RSRES_ANIMAL: return ref resAnimal_;
            case RSRES_BUILDING: return ref resBuilding_;
            case RSRES_BUILD_NIGHT: return ref resBuildNight_;
            case RSRES_CHIP_NIGHT: return ref resChipNight_;
            case RSRES_VEHICLE: return ref resVehicle_;
            case RSRES_GADGET: return ref resGadget_;
            case RSRES_TREASURE: return ref resTreasure_;
            case RSRES_STAGE_SELECT: return ref resStageSelect_;
            case RSRES_TOWN_BATTLE: return ref resTownBattle_;
            case RSRES_EFFECT: return ref resEffect_;
            case RSRES_CHARA2: return ref resChara2_;
            case >= RSRES_EV_MAP_EDO and <= RSRES_EV_MAP_PRIMITIVE: return ref resEvMap_;
            default:
                noFolder_ = null;
                return ref noFolder_;
        }
    }

    public void AddImageAnimation(int rsId)
    {
        lock (imageAnimationLock_)
        {
            if (imageAnimationInfos_ is { } infos && GetResourceManager(rsId) is { } res && !infos.ContainsKey(res))
                imageAnimationInfos_ = new(infos) { [res] = res.LoadImageAnimationInfos() };
        }
    }

    public void RemoveImageAnimation(int rsId)
    {
        lock (imageAnimationLock_)
        {
            if (imageAnimationInfos_ is not { } infos || GetResourceManager(rsId) is not { } res || !infos.ContainsKey(res))
                return;
            var rest = new Dictionary<ResourceManager, int[][]>(infos);
            rest.Remove(res);
            imageAnimationInfos_ = rest;
        }
    }

    /// <summary>After folders have been exchanged.</summary>
    public void ReloadImageAnimation()
    {
        for (int rsId = 0; rsId <= RSRES_CHARA2; rsId++)
            AddImageAnimation(rsId);
    }

    /// <summary>Lets all images jump out again.</summary>
    public void ResetImageAnimation()
    {
        if (imageAnimationInfos_ is not { } infos)
            return;
        foreach (int[][] images in infos.Values)
            foreach (int[] image in images)
                image[1] = 0;
    }

    /// <summary>Once a frame. While the season's pictures load they wait, to be seen from their beginning.</summary>
    public void UpdateImageAnimations()
    {
        if (imageAnimationInfos_ is not { } infos || frmGame_ is { IsChangingSeason: true })
            return;
        foreach (int[][] images in infos.Values)
            foreach (int[] image in images)
                image[1]++;
    }

    /// <summary>Frees the common pictures when memory is short.</summary>
    void ReleaseCommonResources() { }
}
