namespace Shopvane;

public partial class WQCloudSyncV2
{
    private const string Failure = "0.0", StaleVersion = "3.0";
    private const int MostUploads = 5;

    private static readonly PerRun<Dictionary<string, string>> ExtraHeaders = new(static () => []);

    /// <summary>How the service answered.</summary>
    protected enum StorageResult
    {
        ServiceFailure,

        /// <summary>The service refused, because somebody else has changed the copy, or its answer can't be read.</summary>
        OperationFailure,

        Success,
    }

    /// <summary>Adds a header to the next upload, whichever save that is.</summary>
    public static void AddHeader(string key, string value) => ExtraHeaders.Value[key] = value;

    /// <summary>Replaces the save on this computer with the copy.</summary>
    public void DownloadOnly(bool treatNoContentAsAnError, SyncResultHandler callback) => Download((result, content) =>
    {
        if (content is { Length: > 0 })
            Take(content, callback);
        else
            Complete(callback, result == StorageResult.Success && !treatNoContentAsAnError ? SyncResult.Downloaded : SyncResult.StorageError);
    });

    /// <param name="ignoreCasFailures">Whether to overwrite what somebody else has written.</param>
    /// <param name="callback">Gets the result.</param>
    public void UploadOnly(bool ignoreCasFailures, SyncResultHandler callback) => UploadOnly(ignoreCasFailures ? MostUploads : 1, callback);

    /// <summary>Uploads the save as it was last read.</summary>
    protected void Upload(Action<StorageResult> callback)
    {
        if (LocalBlobStore.CompressedContents is not { } contents || MobileStorageManager.Instance is not { } storage)
        {
            callback(StorageResult.ServiceFailure);
            return;
        }
        var id = PlayerId;
        storage.SaveBlob(
            BlobType, Convert.ToBase64String(contents), id,
            (_, data) =>
            {
                var wasTaken = Find(data, id)?.GetValueOrDefault("status_code") is string and not Failure;
                callback(wasTaken ? StorageResult.Success : StorageResult.OperationFailure);
            },
            (code, _) => callback(code == StaleVersion ? StorageResult.OperationFailure : StorageResult.ServiceFailure),
            ExtraHeaders.Value);
        ExtraHeaders.Value.Clear();
    }

    /// <summary>Downloads the copy's zlib stream: null when there is none or the service can't tell, empty when it can't be read.</summary>
    protected void Download(Action<StorageResult, byte[]?> callback)
    {
        if (MobileStorageManager.Instance is not { } storage)
        {
            callback(StorageResult.ServiceFailure, null);
            return;
        }
        var id = PlayerId;
        storage.GetBlob(
            BlobType, id,
            (_, data) =>
            {
                var status = Find(data, id)?.GetValueOrDefault("status_code") as string;
                var text = (Find(data, id)?.GetValueOrDefault("data") as OrderedMap)?.GetValueOrDefault("blob") as string;
                var content = text is null ? null : FromBase64(text) ?? [];
                var isAnswered = content is not null && status is not null || text is null && status == Failure;
                callback(isAnswered ? StorageResult.Success : StorageResult.OperationFailure, content);
            },
            (code, _) => callback(code == Failure ? StorageResult.Success : StorageResult.ServiceFailure, null));
    }

    /// <summary>Replaces the save on this computer with a copy from elsewhere.</summary>
    protected virtual void Take(byte[] content, SyncResultHandler callback)
    {
        LocalBlobStore.Contents = null;
        LocalBlobStore.CompressedContents = content;
        Complete(callback, LocalBlobStore.WriteContentsToLocalStorageImmediate() ? SyncResult.Downloaded : SyncResult.StorageError);
    }

    /// <summary>Finds the zlib stream of the save that is on the disk of this computer. False when it can't be read.</summary>
    protected bool TryReadLocalBlob()
    {
        try
        {
            if (!LocalBlobStore.TakeKnown())
                LocalBlobStore.ReadContentsFromLocalStorageImmediate(decompress: false);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The save cannot be compared with its copy: {e.Message}");
            return false;
        }
    }

    private void UploadOnly(int triesLeft, SyncResultHandler callback) => Upload(result =>
    {
        if (result != StorageResult.OperationFailure || triesLeft < 2)
            Complete(callback, result == StorageResult.Success ? SyncResult.Uploaded : SyncResult.StorageError);
        else
            Download((found, _) =>
            {
                if (found == StorageResult.Success)
                    UploadOnly(triesLeft - 1, callback);
                else
                    Complete(callback, SyncResult.StorageError);
            });
    });

    private OrderedMap? Find(OrderedMap data, string player) => (data.GetValueOrDefault(BlobType) as OrderedMap)?.GetValueOrDefault(player) as OrderedMap;

    private static byte[]? FromBase64(string text)
    {
        var bytes = new byte[text.Length / 4 * 3 + 3];
        return Convert.TryFromBase64String(text, bytes, out var count) ? bytes[..count] : null;
    }
}
