namespace Shopvane;

/// <summary>A blob without a file. Its text and the compressed stream are made from each other when needed.</summary>
public sealed class WQBlobIO_InMemory : IWQLocalBlobStorage
{
    private string? contents;
    private byte[]? compressedContents;

    /// <exception cref="InvalidDataException">The stream is damaged.</exception>
    public string? Contents
    {
        get => contents ??= compressedContents is null ? null : WQBlobIO.Decompress(compressedContents);
        set
        {
            if (value != contents)
                (contents, compressedContents) = (value, null);
        }
    }

    public byte[]? CompressedContents
    {
        get => compressedContents ??= contents is null ? null : Zip.Compress(System.Text.Encoding.UTF8.GetBytes(contents));
        set
        {
            if (value != compressedContents)
                (contents, compressedContents) = (null, value);
        }
    }

    public bool IsValid() => Contents is not null;

    public void ReadContentsFromLocalStorageImmediate(bool decompress) { }

    public bool TakeKnown() => true;

    public bool WriteContentsToLocalStorageImmediate() => true;

    /// <summary>There is no file, so nothing can be overwritten.</summary>
    public bool SetAside(string ending) => true;
}
