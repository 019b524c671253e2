/*
 * Keeps the id meant for the next upload and a list of up to twenty ids in a binary file in the
 * data folder. Load fills both properties, AddNextUploadToHistory copies the id into the list, and
 * only Save brings such changes to the disk. Trouble with the file is logged instead of thrown.
 */
namespace Shopvane;

/// <summary>Remembers which saves came from this computer, in a small file beside the save.</summary>
public sealed class UniqueIDTracker(string fileName)
{
    private const int kMaxHistoryCount = 20;

    public string FileName { get; } = fileName;

    /// <summary>Newest first.</summary>
    public List<string> History { get; } = [];

    public string? IDToUseOnNextUpload { get; set; }

    private string FilePath => Path.Combine(Paths.Data, FileName);

    public void Load()
    {
        if (!File.Exists(FilePath))
            return;
        try
        {
            using var reader = new BinaryReader(File.OpenRead(FilePath));
            IDToUseOnNextUpload = reader.ReadString();
            // A larger count is cut to the first twenty entries, the newest. A file that ends
            // early throws EndOfStreamException, which is an IOException and so is caught below.
            for (var count = Math.Min(reader.ReadInt32(), kMaxHistoryCount); count > 0; count--)
                History.Add(reader.ReadString());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            Log.Warning($"{FileName} cannot be read: {e.Message}");
            // Drops whatever was read before the failure, so that no half-read state stays.
            IDToUseOnNextUpload = null;
            History.Clear();
        }
    }

    public void Save()
    {
        var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes))
        {
            writer.Write(IDToUseOnNextUpload ?? "");
            writer.Write(History.Count);
            foreach (var id in History)
                writer.Write(id);
        }
        try
        {
            AtomicFile.Write(FilePath, bytes.ToArray());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{FileName} cannot be written: {e.Message}");
        }
    }

    public void AddNextUploadToHistory()
    {
        // An id already listed keeps its place, so a repeated call changes nothing.
        if (IDToUseOnNextUpload is not { } id || History.Contains(id))
            return;
        History.Insert(0, id);
        if (History.Count > kMaxHistoryCount)
            History.RemoveRange(kMaxHistoryCount, History.Count - kMaxHistoryCount);
    }
}
