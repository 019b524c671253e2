namespace Shopvane;

/// <summary>One saved text on this computer.</summary>
public interface IWQLocalBlobStorage
{
    string? Contents { get; set; }

    /// <summary>The zlib stream of the text.</summary>
    byte[]? CompressedContents { get; set; }

    bool IsValid();

    void ReadContentsFromLocalStorageImmediate(bool decompress);

    /// <summary>Takes what was last read or written, without the disk. False when neither has happened since the game began.</summary>
    bool TakeKnown();

    /// <summary>False when it couldn't be written.</summary>
    bool WriteContentsToLocalStorageImmediate();

    /// <summary>Copies the current text to a name that nothing overwrites. False when that fails.</summary>
    bool SetAside(string ending);
}
