namespace Town;

public partial class CharaData
{
    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, charaRank_);
        StreamUtil.WriteInt(stream, evolution_);
        StreamUtil.WriteInt(stream, evoPoint_);
        StreamUtil.WriteInt(stream, charaAge_);
        StreamUtil.WriteInt(stream, touristState_);
        StreamUtil.WriteString(stream, familyName_);
        StreamUtil.WriteString(stream, firstName_);
        StreamUtil.WriteBoolean(stream, dreamFinishJob_);
        StreamUtil.WriteArray(stream, dreamFinishPlace_, 4);
        StreamUtil.WriteBoolean(stream, invitePresent_);
        StreamUtil2.WriteIntList(stream, getTreasureList_);
        StreamUtil2.WriteIntList(stream, charaHaveVehicle_);
        StreamUtil.WriteInt(stream, EnergyMax_);
        StreamUtil.WriteInt(stream, IQ_);
        StreamUtil.WriteInt(stream, Lean_);
        StreamUtil.WriteInt(stream, Charm_);
        StreamUtil.WriteInt(stream, Talent_);
        StreamUtil.WriteInt(stream, MoveSpeed_);
        StreamUtil.WriteInt(stream, ActArea_);
        StreamUtil.WriteInt(stream, VehicleKeep_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        charaRank_ = StreamUtil.ReadInt(stream);
        evolution_ = StreamUtil.ReadInt(stream);
        evoPoint_ = StreamUtil.ReadInt(stream);
        charaAge_ = StreamUtil.ReadInt(stream);
        touristState_ = StreamUtil.ReadInt(stream);
        familyName_ = StreamUtil.ReadString(stream);
        firstName_ = StreamUtil.ReadString(stream);
        dreamFinishJob_ = StreamUtil.ReadBoolean(stream);
        dreamFinishPlace_ = StreamUtil.ReadArray<bool[]>(stream, 4);
        invitePresent_ = StreamUtil.ReadBoolean(stream);
        getTreasureList_ = StreamUtil2.ReadIntList(stream);
        charaHaveVehicle_ = StreamUtil2.ReadIntList(stream);
        EnergyMax_ = StreamUtil.ReadInt(stream);
        IQ_ = StreamUtil.ReadInt(stream);
        Lean_ = StreamUtil.ReadInt(stream);
        Charm_ = StreamUtil.ReadInt(stream);
        Talent_ = StreamUtil.ReadInt(stream);
        MoveSpeed_ = StreamUtil.ReadInt(stream);
        ActArea_ = StreamUtil.ReadInt(stream);
        VehicleKeep_ = StreamUtil.ReadInt(stream);
    }

    public override void SerializeExtra(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, dearPoint_.Count);
        foreach (var (who, points) in dearPoint_)
        {
            StreamUtil.WriteString(stream, who);
            StreamUtil.WriteShort(stream, points);
        }
        StreamUtil.WriteShort(stream, contestClear_.Count);
        foreach (int contest in contestClear_)
            StreamUtil.WriteShort(stream, contest);
    }

    public override void DeserializeExtra(InputStream stream)
    {
        dearPoint_ = [];
        int friends = StreamUtil.ReadInt(stream);
        for (int i = 0; i < friends; i++)
        {
            // A name that a damaged save holds twice must not cost the player the game: the last one counts.
            string who = StreamUtil.ReadString(stream) ?? "";
            dearPoint_[who] = StreamUtil.ReadShort(stream);
        }

        if (!SaveHasLaterFields)
            return;
        contestClear_ = [];
        int contests = StreamUtil.ReadShort(stream);
        for (int i = 0; i < contests; i++)
            contestClear_.Add(StreamUtil.ReadShort(stream));
    }
}
