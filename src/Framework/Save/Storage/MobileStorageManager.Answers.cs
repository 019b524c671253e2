using System.Text;

namespace Shopvane;

public sealed partial class MobileStorageManager
{
    private const double TimeoutSeconds = 15.0;

    private static readonly Dictionary<string, string> StatusCodeFriendlyText = new()
    {
        [Success] = "success",
        ["0.0"] = "fail",
        ["2.0"] = "fail:auth",
        ["2.5"] = "fail:auth:secret invalid",
        ["2.3"] = "fail:auth:token expire",
        [Refused] = "fail:access:general",
        ["4.0"] = "fail:bloboperation:general",
        ["10.0"] = "fail:timeout",
        ["10.1"] = "fail:timeout:maxed number",
        ["11.0"] = "fail:http:response null",
    };

    private void Queue(StorageOperation operation, MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback)
    {
        if (IsInitialized)
            StartRoutine(Perform(operation, successCallback, errorCallback));
        else
            errorCallback?.Invoke("notInitialized", $"{nameof(MobileStorageManager)} is not initialized yet.");
    }

    private IEnumerator Perform(StorageOperation operation, MobileStorageOpSuccessHandler? successCallback, MobileStorageOpErrorHandler? errorCallback)
    {
        var request = Send(operation);
        var deadline = Clock.RealTime + TimeoutSeconds;
        var isLate = false;
        while (!request.isDone)
        {
            yield return Wait.RealSeconds(0.1f);
            if (isLate || request.isDone || Clock.RealTime < deadline)
                continue;
            // The request goes on, because its answer still tells the latest version.
            isLate = true;
            errorCallback?.Invoke("10.1", StatusCodeFriendlyText["10.1"]);
        }
        var (code, description, data) = Judge(operation, request.response, isLate);
        if (isLate)
            yield break;
        if (data is not null)
            successCallback?.Invoke(operation.TargetQids, data);
        else
            errorCallback?.Invoke(code, description ?? StatusCodeFriendlyText.GetValueOrDefault(code));
    }

    private HTTP.Request Send(StorageOperation operation)
    {
        var body = Json.Write(operation.Payload is null ? null : new OrderedMap { ["payload"] = operation.Payload });
        var request = new HTTP.Request(operation.Method, operation.Address(address, appId), Encoding.UTF8.GetBytes(body));
        request.headers.Add("Authorization", "Token " + token);
        request.headers.Add("Content-Type", "application/json");
        foreach (var (name, value) in operation.ExtraHeaders ?? new Dictionary<string, string>())
            request.headers.Add(name, value);
        request.headers.Add("x-authorization-storage-checksum", Md5Sum(secret + body));
        request.Send();
        return request;
    }

    /// <summary>Returns the data of an answer, or else the reason why there is none.</summary>
    private (string Code, string? Description, OrderedMap? Data) Judge(StorageOperation operation, HTTP.Response? response, bool isLate)
    {
        if (response is null)
            return ("11.0", null, null);
        switch (response.headers.Get("Error-Category"))
        {
            case "":
                break;
            case "auth.expired":
                return ("2.3", null, null);
            case var category:
                return (category == "auth.invalid" || category.StartsWith("auth.invalid.fb", StringComparison.Ordinal) ? "2.0" : "0.0", null, null);
        }
        if (Json.ReadMap(response.Text) is not { } answer)
            return ("json.error", "Response could not be JSON deserialized.", null);
        if (!answer.TryGetValue("status_code", out var status))
            return ("nullResponse", "There was no response...", null);
        if (status is not string code)
            return ("exception", "The status is no text", null);
        if (code == Success && answer.GetValueOrDefault("data") is OrderedMap data)
            return !operation.KeepsVersions || TryRecordMultipleCAS(operation, data)
                ? (code, null, data)
                : ("exception", $"The answer lacks {operation.BlobName}", null);
        if (code == Refused && operation is { Method: "put", BlobType: "blob" } && !isLate)
            foreach (var qid in operation.TargetQids)
                GetBlob(operation.BlobName, qid, null, null);
        return (code, null, null);
    }

    private bool TryRecordMultipleCAS(StorageOperation operation, OrderedMap data)
    {
        if (data.GetValueOrDefault(operation.BlobName) is not OrderedMap players)
            return false;
        foreach (var (qid, entry) in players)
        {
            if (!operation.TargetQids.Contains(qid))
                continue;
            if (entry is not OrderedMap player || player.GetValueOrDefault("data") is not OrderedMap about)
                return false;
            if (player.GetValueOrDefault("status_code") is Success && about.ContainsKey("cas"))
                RecordCAS(qid, operation.BlobName, SavedValue.Read(about, "cas", ""));
        }
        return true;
    }
}
