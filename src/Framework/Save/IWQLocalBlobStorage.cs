namespace Shopvane;

/// <summary>One saved text on this computer.</summary>
public interface IWQLocalBlobStorage
{
    string? Contents { get; set; }

    /// <summary>The zlib stream of the text.</summary>
    byte[]? CompressedContents { get; set; }

    bool IsValid();

    void ReadContentsFromLocalStorageImmediate(bool decompress);

    /// <summary>False when it could not be kept.</summary>
    bool WriteContentsToLocalStorageImmediate();

    /// <summary>Copies what is there beside itself, under a name that nothing overwrites. False when that is not possible.</summary>
    bool SetAside(string ending);
}
