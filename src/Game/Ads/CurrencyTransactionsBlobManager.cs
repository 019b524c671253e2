namespace Shopvane;

/// <summary>
/// Keeps a line for all that was paid and earned, until the storage service has taken it after the next copy of
/// the saved game. Nothing writes lines at present.
/// </summary>
public sealed class CurrencyTransactionsBlobManager : Component
{
    private const string blobFileName = "currency_transaction", blobName = "currency_log";

    /// <summary>While the service takes nothing, the oldest lines are dropped.</summary>
    private const int MostLines = 1000;

    private static readonly PerRun<List<string>> Lines = new(static () => []);
    private static readonly PerRun<WQBlobIO> File = new(static () => new WQBlobIO(blobFileName, isBackedUp: false));

    private bool uploading;

    public static IReadOnlyList<string> Pending => Lines.Value;

    public override void Start()
    {
        if (WQGameManager.Instance is { } game)
            game.CloudSyncUploadedSuccessfully += UploadBlob;
        Lines.Value.Clear();
        if (!AtomicFile.Exists(Path.Combine(Paths.Data, blobFileName)))
            return;
        File.Value.ReadContentsFromLocalStorageImmediate(decompress: true);
        if (Json.Read(File.Value.Contents) is List<object?> kept)
            Lines.Value.AddRange(kept.TakeWhile(static line => line is string).Cast<string>());
    }

    public override void OnDestroy()
    {
        if (WQGameManager.Instance.Alive() is { } game)
            game.CloudSyncUploadedSuccessfully -= UploadBlob;
    }

    public static void AddCurrencyTransaction(string reason, string currency, int amount)
    {
        Lines.Value.Add($"reason:{reason};currency:{currency};amount:{amount};created_time:{WQTime.CurrentUnix()};id:{WQGameManager.PlayerID};");
        if (Lines.Value.Count > MostLines)
            Lines.Value.RemoveAt(0);
        WriteBlobToDisk();
    }

    public void UploadBlob()
    {
        if (uploading || Lines.Value.Count == 0 || MobileStorageManager.Instance is not { } storage)
            return;
        uploading = true;
        // More lines may come meanwhile, and push out some of these.
        var sent = new HashSet<object>(Lines.Value, ReferenceEqualityComparer.Instance);
        storage.SaveAppendBlob(blobName, string.Concat(Lines.Value.Select(static line => Json.Write(line) + ",")), $"{WQGameManager.PlayerID}", (_, _) =>
        {
            uploading = false;
            Lines.Value.RemoveAll(sent.Contains);
            WriteBlobToDisk();
        }, (_, _) => uploading = false);
    }

    private static void WriteBlobToDisk()
    {
        (File.Value.Contents, File.Value.CompressedContents) = (Json.Write(Lines.Value), null);
        File.Value.WriteContentsToLocalStorageImmediate();
    }
}
