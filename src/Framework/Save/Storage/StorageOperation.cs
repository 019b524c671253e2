namespace Shopvane;

/// <param name="qids">Whom the request was about.</param>
/// <param name="responseData">By blob and then by player, a "status_code" and "data".</param>
public delegate void MobileStorageOpSuccessHandler(List<string> qids, OrderedMap responseData);

public delegate void MobileStorageOpErrorHandler(string errorCode, string? errorDescription);

/// <summary>One request to the storage service.</summary>
/// <param name="Method">As in HTTP.</param>
/// <param name="BlobType">"blob" or "appendBlob".</param>
/// <param name="BlobName">As the service knows it.</param>
/// <param name="TargetQids">The players whose blob is meant.</param>
/// <param name="Payload">What it sends; null for a plain read.</param>
internal sealed record StorageOperation(string Method, string BlobType, string BlobName, List<string> TargetQids, OrderedMap? Payload = null)
{
    /// <summary>The answer names the versions that it is about.</summary>
    public bool KeepsVersions => IsForMany || Method is "get" or "put";

    public bool DeletesOnGet { get; init; }

    public IReadOnlyDictionary<string, string>? ExtraHeaders { get; init; }

    /// <summary>Asks for a list of players, even if it holds only one.</summary>
    private bool IsForMany { get; init; }

    public static StorageOperation GetMany(string blobType, string blobName, List<string> targetQids, bool deleteOnGet = false) =>
        new("post", blobType, blobName, targetQids, new OrderedMap { ["ids"] = targetQids }) { DeletesOnGet = deleteOnGet, IsForMany = true };

    public string Address(string service, string appId)
    {
        var whose = IsForMany ? "/users/get" : "/user/" + Uri.EscapeDataString(TargetQids[0]);
        return $"{service}/{Uri.EscapeDataString(appId)}/{BlobType}/{Uri.EscapeDataString(BlobName)}/{whose}{(DeletesOnGet ? "?delete-on-get=true" : "")}";
    }
}
