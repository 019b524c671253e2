namespace Shopvane;

/// <param name="qids">The players that the request was about.</param>
/// <param name="responseData">A "status_code" and "data" for each blob and player.</param>
public delegate void MobileStorageOpSuccessHandler(List<string> qids, OrderedMap responseData);

public delegate void MobileStorageOpErrorHandler(string errorCode, string? errorDescription);

/// <summary>One request to the storage service.</summary>
/// <param name="Method">The HTTP method.</param>
/// <param name="BlobType">"blob" or "appendBlob".</param>
/// <param name="BlobName">The blob's name at the service.</param>
/// <param name="TargetQids">The players whose blob is meant.</param>
/// <param name="Payload">The data to send; null for a plain read.</param>
internal sealed record StorageOperation(string Method, string BlobType, string BlobName, List<string> TargetQids, OrderedMap? Payload = null)
{
    /// <summary>Whether the answer names the versions of the blobs.</summary>
    public bool KeepsVersions => IsForMany || Method is "get" or "put";

    public bool DeletesOnGet { get; init; }

    public IReadOnlyDictionary<string, string>? ExtraHeaders { get; init; }

    /// <summary>Whether it asks for a list of players, even if that holds only one.</summary>
    private bool IsForMany { get; init; }

    public static StorageOperation GetMany(string blobType, string blobName, List<string> targetQids, bool deleteOnGet = false) =>
        new("post", blobType, blobName, targetQids, new OrderedMap { ["ids"] = targetQids }) { DeletesOnGet = deleteOnGet, IsForMany = true };

    public string Address(string service, string appId)
    {
        var whose = IsForMany ? "/users/get" : "/user/" + Uri.EscapeDataString(TargetQids[0]);
        return $"{service}/{Uri.EscapeDataString(appId)}/{BlobType}/{Uri.EscapeDataString(BlobName)}/{whose}{(DeletesOnGet ? "?delete-on-get=true" : "")}";
    }
}
