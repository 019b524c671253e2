namespace QX.Vdk;

/// <summary>
/// Reports to our services what happened. The call waits until they know the player, is repeated at growing
/// intervals, and may outlive the program. Only the last answer reaches the caller.
/// </summary>
public sealed class DADUCallV2_Track(string methodName, OrderedMap arguments, string category, DaduResponseCallback? callback = null)
    : DaduCallV2(methodName, arguments, callback)
{
    private const int MAX_RETRY = 5, RETRY_INTERVAL_INC = 10;

    /// <summary>When the call may be repeated, in Unix seconds.</summary>
    private long nextRetry;

    /// <summary>Decides which file keeps the call while there is no network; empty for none.</summary>
    public string Category => category;

    public int RetryCount { get; set; }

    public override bool CanSendNow(DaduClientV2 client)
    {
        if (Clock.UnixNow < nextRetry || client.CurrentSessionObject is not { Qid: > 0, PlayerId: not ("" or "0") } session)
            return false;
        if (Arguments!.ContainsKey("qid"))
            return true;
        // A player who is signed in there has the same account on every computer.
        if (QXUsersessionManager.GetSession(VDKSNID.Facebook) is { UserId: { Length: > 0 } account })
            (Arguments["qid"], Arguments["overrideSnid"]) = (account, $"{(int)VDKSNID.Facebook}");
        else
            Arguments["qid"] = $"{session.Qid}";
        return true;
    }

    internal override void Answer(DaduResponse response)
    {
        if (response.Error && RetryCount < SavedValue.Read(WQVRuntime.Current, "StatsCallMaxRetries", MAX_RETRY))
        {
            RetryCount++;
            nextRetry = Clock.UnixNow + (long)SavedValue.Read(WQVRuntime.Current, "StatsCallRetryIntervalInc", RETRY_INTERVAL_INC) * RetryCount;
            DaduClientV2.Singleton.Call(this, sendImmediately: false);
        }
        else
            base.Answer(response);
    }
}
