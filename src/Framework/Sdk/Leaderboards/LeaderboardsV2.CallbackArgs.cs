using QX.Vdk.LeaderboardsV2Model;

namespace QX.Vdk;

public static partial class LeaderboardsV2
{
    /// <summary>The result of a call, with what the service answered.</summary>
    public sealed class CallbackArgs<T> where T : class, ILoadJson, new()
    {
        internal CallbackArgs(HTTP.Request? request)
        {
            HttpRequest = request;
            ResponseContainer = ResponseContainer<T>.From(request);
            Result = ResponseContainer is null || request?.response is null ? Result.NetworkFail
                : ResponseStatusCode == "0" ? Result.Success
                : Result.MethodFail;
        }

        public HTTP.Request? HttpRequest { get; }

        public int HttpStatus => HttpRequest?.response?.status ?? 0;

        public string? ResponseStatusCode => ResponseContainer?.StatusCode;

        public Result Result { get; }

        /// <summary>Null when the answer wasn't a JSON object.</summary>
        public ResponseContainer<T>? ResponseContainer { get; }

        public override string ToString() =>
            HttpRequest?.response is not { } response ? "(no response)" : ResponseContainer is null ? $"(no data; HTTP status: {HttpStatus})" : response.Text;
    }
}
