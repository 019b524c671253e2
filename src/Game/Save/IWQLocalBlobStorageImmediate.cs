namespace Shopvane;

/// <summary>Reads and writes inside the call.</summary>
public interface IWQLocalBlobStorageImmediate : IWQLocalBlobStorage
{
    void ReadContentsFromLocalStorageImmediate(bool decompress);

    /// <summary>False when it was refused.</summary>
    bool WriteContentsToLocalStorageImmediate();
}
