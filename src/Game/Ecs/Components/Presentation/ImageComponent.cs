namespace Town;

/// <summary>The images of an entity, one entry in every list for each layer.</summary>
public sealed class ImageComponent : IComponent
{
    public int[] resIds = null!;
    public int[] texIds = null!;

    /// <summary>The part of the image to use; -1 for the whole of it.</summary>
    public int[] texUList = null!, texVList = null!, texWList = null!, texHList = null!;

    public int resId { get => resIds[0]; set => SharedList.SetFirst(ref resIds, value); }
    public int texId { get => texIds[0]; set => SharedList.SetFirst(ref texIds, value); }
    public int texU { get => texUList[0]; set => SharedList.SetFirst(ref texUList, value); }
    public int texV { get => texVList[0]; set => SharedList.SetFirst(ref texVList, value); }
    public int texW { get => texWList[0]; set => SharedList.SetFirst(ref texWList, value); }
    public int texH { get => texHList[0]; set => SharedList.SetFirst(ref texHList, value); }

    internal override void Recycle() => ComponentPool<ImageComponent>.Put(this);

    public override void Serialize(OutputStream stream)
    {
        StreamUtil2.WriteIntArrayAsByteArray(stream, resIds, 2);
        StreamUtil2.WriteIntArrayAsShortArray(stream, texIds, 2);
        StreamUtil2.WriteIntArrayAsShortArray(stream, texUList, 2);
        StreamUtil2.WriteIntArrayAsShortArray(stream, texVList, 2);
        StreamUtil2.WriteIntArrayAsShortArray(stream, texWList, 2);
        StreamUtil2.WriteIntArrayAsShortArray(stream, texHList, 2);
    }

    public override void Deserialize(InputStream stream)
    {
        resIds = SharedList.Of(StreamUtil2.ReadIntArrayFromByteArray(stream, 2)!);
        texIds = SharedList.Of(StreamUtil2.ReadIntArrayFromShortArray(stream, 2)!);
        texUList = SharedList.Of(StreamUtil2.ReadIntArrayFromShortArray(stream, 2)!);
        texVList = SharedList.Of(StreamUtil2.ReadIntArrayFromShortArray(stream, 2)!);
        texWList = SharedList.Of(StreamUtil2.ReadIntArrayFromShortArray(stream, 2)!);
        texHList = SharedList.Of(StreamUtil2.ReadIntArrayFromShortArray(stream, 2)!);
    }
}
