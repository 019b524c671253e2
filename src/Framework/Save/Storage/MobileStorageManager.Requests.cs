namespace Shopvane;

public sealed partial class MobileStorageManager
{
    public void GetBlob(
        string blobName, string targetQid,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(new StorageOperation("get", "blob", blobName, [targetQid]), successCallback, errorCallback);

    public void GetMultipleIdBlobs(
        string blobName, List<string> targetQids,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(StorageOperation.GetMany("blob", blobName, targetQids), successCallback, errorCallback);

    /// <summary>Refused if somebody else has written the blob since this game last read or wrote it.</summary>
    public void SaveBlob(
        string blobName, string data, string targetQid,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback,
        IReadOnlyDictionary<string, string>? extraHeaders = null) =>
        Queue(
            new StorageOperation("put", "blob", blobName, [targetQid], new OrderedMap { ["cas"] = VersionToSend(targetQid, blobName), ["value"] = data })
            {
                ExtraHeaders = extraHeaders,
            },
            successCallback, errorCallback);

    public void CreateBlob(
        string blobName, string data, string targetQid,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(new StorageOperation("post", "blob", blobName, [targetQid], new OrderedMap { ["value"] = data }), successCallback, errorCallback);

    public void DeleteBlob(
        string blobName, string targetQid,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(new StorageOperation("delete", "blob", blobName, [targetQid], []), successCallback, errorCallback);

    /// <param name="deleteOnGet">Whether the service empties the blob when it hands it out.</param>
    public void GetAppendBlob(
        string blobName, string targetQid, bool deleteOnGet,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(new StorageOperation("get", "appendBlob", blobName, [targetQid]) { DeletesOnGet = deleteOnGet }, successCallback, errorCallback);

    public void GetMultipleIdAppendBlobs(
        string blobName, List<string> targetQids, bool deleteOnGet,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(StorageOperation.GetMany("appendBlob", blobName, targetQids, deleteOnGet), successCallback, errorCallback);

    public void SaveAppendBlob(
        string blobName, string data, string targetQid,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(
            new StorageOperation("put", "appendBlob", blobName, [targetQid], new OrderedMap { ["value"] = data, ["cas"] = VersionToSend(targetQid, blobName) }),
            successCallback, errorCallback);

    public void CreateAppendBlob(
        string blobName, string data, string targetQid,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(new StorageOperation("post", "appendBlob", blobName, [targetQid], new OrderedMap { ["value"] = data }), successCallback, errorCallback);

    public void DeleteAppendBlob(
        string blobName, string targetQid,
        MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback) =>
        Queue(new StorageOperation("delete", "appendBlob", blobName, [targetQid], []), successCallback, errorCallback);

    private string VersionToSend(string qid, string blobName) => versions.GetValueOrDefault((qid, blobName), "0");
}
