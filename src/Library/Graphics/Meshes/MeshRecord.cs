namespace VeltaLibrary;

/// <summary>Remembers which triangles one object drew, so that it can be taken out of a lasting mesh.</summary>
public sealed class MeshRecord : IDisposable
{
    public List<MeshBuilder.Group>? Groups = [];

    /// <summary>For each group the first place among its indices, and how many follow.</summary>
    public List<int[]>? Indicies = [];

    public void Add(MeshBuilder.Group group, int index, int length)
    {
        (Groups ??= []).Add(group);
        (Indicies ??= []).Add([index, length]);
    }

    /// <summary>Marks the object's triangles for removal.</summary>
    public bool Delete()
    {
        if (Groups == null || Indicies == null)
            return false;
        for (int i = Groups.Count - 1; i >= 0; i--)
            for (int n = 0; n < Indicies[i][1]; n++)
                Groups[i].RemoveIndex(Indicies[i][0] + n);
        return true;
    }

    public void Combine(MeshRecord record)
    {
        (Groups ??= []).AddRange(record.Groups ?? []);
        (Indicies ??= []).AddRange(record.Indicies ?? []);
    }

    [return: NotNullIfNotNull(nameof(record1)), NotNullIfNotNull(nameof(record2))]
    public static MeshRecord? Combine(MeshRecord? record1, MeshRecord? record2)
    {
        if (record1 == null)
            return record2;
        if (record2 != null)
            record1.Combine(record2);
        return record1;
    }

    public void Dispose()
    {
        Groups?.Clear();
        Indicies?.Clear();
        Groups = null;
        Indicies = null;
    }
}
