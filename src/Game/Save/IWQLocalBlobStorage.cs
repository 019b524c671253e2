namespace Shopvane;

/// <summary>Keeps one saved text on this computer.</summary>
public interface IWQLocalBlobStorage
{
    /// <summary>The JSON text.</summary>
    string? Contents { get; set; }

    /// <summary>The zlib stream of the text.</summary>
    byte[]? CompressedContents { get; set; }

    /// <summary>Nothing was ever saved here.</summary>
    bool IsNew();

    bool IsValid();

    /// <summary>Puts the newest readable copy in the place of what is there; true when there is one afterwards.</summary>
    bool Restore();

    void DeleteBlobFromLocalStorage();
}
