namespace Shopvane;

/// <summary>
/// The ids of the saves that this computer has sent, the latest first. If an answer got lost, they
/// tell that the copy is our own, and nobody needs to be asked about it.
/// </summary>
public sealed class UniqueIDTracker
{
    private const int kMaxHistoryCount = 20;

    private readonly string file;

    /// <param name="fileName">A file in the player's folder.</param>
    public UniqueIDTracker(string fileName)
    {
        file = Path.Combine(Paths.Data, fileName);
        Load();
    }

    public List<string> History { get; } = [];

    /// <summary>The id of the latest save.</summary>
    public string IDToUseOnNextUpload { get; set; } = "";

    public void AddNextUploadToHistory()
    {
        if (History.Contains(IDToUseOnNextUpload))
            return;
        History.Insert(0, IDToUseOnNextUpload);
        if (History.Count > kMaxHistoryCount)
            History.RemoveAt(kMaxHistoryCount);
        Save();
    }

    public void Purge()
    {
        History.Clear();
        Save();
    }

    /// <summary>Writes in the background. A failure is only logged: without this file the player is asked once too often, but nothing is lost.</summary>
    public void Save()
    {
        using var content = new MemoryStream();
        using var writer = new BinaryWriter(content);
        writer.Write(IDToUseOnNextUpload);
        writer.Write(History.Count);
        foreach (var id in History)
            writer.Write(id);
        var bytes = content.ToArray();
        Background.Leave(DiskQueue.Add(() => AtomicFile.Write(file, bytes)));
    }

    private void Load()
    {
        DiskQueue.Finish();
        try
        {
            using var reader = new BinaryReader(new MemoryStream(AtomicFile.ReadBytes(file)));
            IDToUseOnNextUpload = reader.ReadString();
            for (var left = Math.Min(reader.ReadInt32(), kMaxHistoryCount); left > 0; left--)
                History.Add(reader.ReadString());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            IDToUseOnNextUpload = "";
            History.Clear();
        }
    }
}
