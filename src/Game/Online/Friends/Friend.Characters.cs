namespace Town;

// A resident as a record of sixteen bytes: so a town's champion travels to contests elsewhere.
public partial class Friend
{
    /// <summary>The values in the order of the record; the character and its rank stand before them.</summary>
    static readonly int[] values_ = [Param.Job, Param.EnergyMax, Param.IQ, Param.Lean, Param.Charm, Param.Talent];

    public static byte[] SerializeEntityCharacter(Entity? resident)
    {
        using var os = new ByteArrayOutputStream();
        SerializeFriendCharacter(os, resident);
        return os.ToByteArray();
    }

    public static void SerializeFriendCharacter(OutputStream stream, Entity? resident)
    {
        StreamUtil.WriteByte(stream, resident == null ? 0 : 1);
        if (resident == null)
            return;
        StreamUtil.WriteShort(stream, resident.human.dataId);
        StreamUtil.WriteByte(stream, resident.human.GetChara().charaRank_);
        foreach (int param in values_)
            StreamUtil.WriteShort(stream, resident.parameter[param].value);
    }

    /// <summary>The resident in a column that a search returned. None for an empty or damaged one, or a character that this game does not know.</summary>
    public static GameNetwork.activeChara_t? DeserializeEntityCharacter(byte[]? column)
    {
        if (column is not { Length: > 1 })
            return null;
        try
        {
            using var stream = new ByteArrayInputStream(VeltaBase.FromDBValue("t_gamedata", GameNetwork.GAME_COL_NAME_CONTEST_CHARA, column)!);
            return DeserializFriendCharacter(stream);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException)
        {
            Log.Info("a resident who can't be read", e);
            return null;
        }
    }

    public static GameNetwork.activeChara_t? DeserializFriendCharacter(InputStream stream)
    {
        if (!StreamUtil.ReadBoolean(stream))
            return null;
        var resident = GameNetwork.ReadResident(stream);
        return GameNetwork.IsKnown(resident) ? resident : null;
    }
}
