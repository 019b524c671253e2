namespace Economy;

/// <summary>What became of a call.</summary>
/// <param name="Data">Null for who got none.</param>
/// <param name="ErrorCode">0 when all is well.</param>
public readonly record struct EconomyAnswer(OrderedMap? Data, int ErrorCode = 0, string Message = "")
{
    /// <summary>The service says no, and will say so again.</summary>
    public const int RejectedForGood = 428;

    public bool IsGood => ErrorCode == 0 && Data is not null;

    public bool IsRejected => ErrorCode == RejectedForGood;

    /// <summary>An answer may hold receipts, which belong in no log.</summary>
    public override string ToString() => ErrorCode == 0 ? "ok" : $"{ErrorCode}: {Message}";
}
