using QX.Vdk.GuildsModelV2;

namespace QX.Vdk;

public static partial class GuildsV2
{
    /// <summary>The result of a call.</summary>
    public abstract class CallbackArgs
    {
        /// <param name="request">Null when no request was made.</param>
        protected CallbackArgs(HTTP.Request? request)
        {
            HttpRequest = request;
            HttpStatus = request?.response?.status ?? 0;
        }

        public HTTP.Request? HttpRequest { get; }

        public int HttpStatus { get; }

        public string? ResponseCode { get; protected set; }

        public ResultCode ResponseCodeAsEnum { get; protected set; } = ResultCode.UNKNOWN;

        public string? ResponseMessage { get; protected set; }

        public string? ResponseStatus { get; protected set; }

        public Result Result { get; protected set; }
    }

    /// <summary>The result of a call, with what the service answered.</summary>
    public sealed class CallbackArgs<T> : CallbackArgs where T : class, ILoadJson, new()
    {
        public CallbackArgs(HTTP.Request? request, ResponseContainer<T>? rc) : base(request)
        {
            ResponseContainer = rc;
            Result = rc is null || request?.response is null || rc.CodeAsEnum == ResultCode.OFFLINE ? Result.NetworkFail
                : rc.Status == "success" ? Result.Success : Result.MethodFail;
            if (rc is not null)
            {
                ResponseStatus = rc.Status;
                ResponseCode = rc.Code;
                ResponseCodeAsEnum = rc.CodeAsEnum;
                ResponseMessage = rc.Message;
            }
        }

        /// <summary>Null when the answer wasn't a JSON object.</summary>
        public ResponseContainer<T>? ResponseContainer { get; }

        public override string ToString() =>
            HttpRequest?.response is not { } response ? "(no response)" : ResponseContainer is null ? $"(no data; HTTP status: {HttpStatus})" : response.Text;
    }
}
