namespace Town;

// What windows tell each other and what the touch surface changes. What only one kind uses stands in the kind's own class.
public partial class SubForm
{
    // Selections, set by touches.
    public int select_;
    public int select2_;
    public int select3_;
    public int focus_;
    public int scrollValue_;
    public int page_;

    /// <summary>The last button clicked.</summary>
    public int buttonValue_;

    /// <summary>Tells the dialogs of one parent apart.</summary>
    public int dialogId_ = -1;

    /// <summary>The variant of a dialog; one of the DIALOG_ numbers.</summary>
    public int dialogType_;

    /// <summary>Updates of an opened window, if its kind counts them.</summary>
    public int frame_;

    // Whatever the factory or the parent hands over.
    public int value1_;
    public int value2_;
    public int value3_;
    public int value4_;
    public int value5_;
    public int value6_;
    public int value7_;
    public int mode_;
    public bool bool1_;
    public bool bool2_;
    public bool bool3_;
    public object? arg_;
    public object? arg2_;
    public int[]? array1_;
    public int[]? array2_;
    public List<int>? ary1_;
    public List<int>? ary2_;

    /// <summary>What the tabs of a list hold, by tab.</summary>
    public List<int>[]? aryList_;

    public string? title_;
    public string? text_;
    public string? text2_;
    public string[]? textAry_;

    /// <summary>The labels of the buttons.</summary>
    public string[]? selectButtons_;

    public Entity? entity_;
    public Entity? entity2_;
    public CharaData? character_;
    public CharaData? character2_;
    public ItemData? item_;
    public ShopData? shopData_;
    public MapChipData? mapchipData_;
    public AnimalData? animalData_;
    public VehicleData? vehicleData_;
    public JobData? jobData_;

    /// <summary>The window's list: it takes the touches on it.</summary>
    public ScrollList? scrollList_;

    public PaidCostMethod? OnPaidCost;
}
