namespace Town;

/// <summary>The loaded resource folders and their animated images.</summary>
public sealed partial class AppData
{
    public ResourceManager? resCom_, resGame_, resFukidashi_, resChip_, resChara_, resShadow_, resNature_, resWall_, resNum_, resGauge_;
    public ResourceManager? resAnimal_, resBuilding_, resBuildNight_, resChipNight_, resVehicle_, resGadget_, resTreasure_, resStageSelect_;
    public ResourceManager? resTownBattle_, resEffect_, resChara2_, resEvMap_, resSound_, resTrain_, resMaterial_;

    readonly object imageAnimationLock_ = new();
    readonly object resSoundLock_ = new();

    /// <summary>For each folder one pair an image: kind of animation and frame. Null while animations are off.</summary>
    public Dictionary<ResourceManager, int[][]>? imageAnimationInfos_;

    public void LoadResource(int rsId) => throw new NotImplementedException();
    public void LoadSoundResource() => throw new NotImplementedException();
    public void SetRecourceManager(int rsId, ResourceManager? res) => throw new NotImplementedException();
    public ResourceManager? GetResourceManager(int rsId) => throw new NotImplementedException();
    public ResourceManager? GetResourceManager(string? name) => GetResourceManager(GetResourceManagerID(name));

    public void AddImageAnimation(int rsId) => throw new NotImplementedException();
    public void RemoveImageAnimation(int rsId) => throw new NotImplementedException();
    public void ReloadImageAnimation() => throw new NotImplementedException();
    public void ResetImageAnimation() => throw new NotImplementedException();
    public void UpdateImageAnimations() => throw new NotImplementedException();

    /// <summary>Frees the common pictures when memory is short.</summary>
    void ReleaseCommonResources() { }
}
