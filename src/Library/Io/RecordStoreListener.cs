/*
 * Callback type for RecordStore.SetListener, taking a stream and an exception.
 */
namespace VeltaLibrary;

public interface RecordStoreListener
{
    void OnWriteRecordError(DataOutputStream dos, Exception err);
}
