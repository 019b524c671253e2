namespace Economy;

/// <summary>The result of a call to the service.</summary>
/// <param name="Data">Null when there is none.</param>
/// <param name="ErrorCode">0 for success.</param>
public readonly record struct EconomyAnswer(OrderedMap? Data, int ErrorCode = 0, string Message = "")
{
    /// <summary>The service has refused the request, and would refuse it again.</summary>
    public const int RejectedForGood = 428;

    public bool IsGood => ErrorCode == 0 && Data is not null;

    public bool IsRejected => ErrorCode == RejectedForGood;

    /// <summary>An answer may hold receipts, which belong in no log.</summary>
    public override string ToString() => ErrorCode == 0 ? "ok" : $"{ErrorCode}: {Message}";
}
