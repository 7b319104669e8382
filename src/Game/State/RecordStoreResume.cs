namespace Town;

/// <summary>Frees memory after a failed write and tries the flush again.</summary>
public sealed class RecordStoreResume : RecordStoreListener
{
    readonly Action[] releases_;

    /// <summary>Each step frees something; the flush is tried after each.</summary>
    public RecordStoreResume(params Action[] releases) => releases_ = releases;

    // Nothing is shown while the folder is gone: the play form loads it again.
    void RecordStoreListener.OnWriteRecordError(DataOutputStream dos, Exception err) => OnWriteRecordError(dos, err);

    /// <summary>True when a flush has succeeded.</summary>
    public bool OnWriteRecordError(DataOutputStream stream, Exception error)
    {
        for (int step = 0; step < releases_.Length; step++)
        {
            Log.Info("書き込み失敗:step-" + step);
            releases_[step]();
            JSystem.Gc();
            try
            {
                stream.Flush();
                return true;
            }
            catch (Exception)
            {
                // The next step frees more.
            }
        }
        return false;
    }
}
