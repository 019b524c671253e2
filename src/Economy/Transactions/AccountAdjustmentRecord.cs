namespace Economy;

/// <summary>An amount of a currency or a good that comes to the player's account, or leaves it.</summary>
/// <param name="Amount">Never below zero: the type says where it goes.</param>
/// <param name="Duration">Seconds, for a good that is only lent.</param>
public sealed record AccountAdjustmentRecord(AccountAdjustmentRecordType Type, string Code, long Amount, long Duration = 0)
{
    /// <param name="amount">Below zero takes.</param>
    public static AccountAdjustmentRecord Currency(string code, long amount) =>
        new(amount < 0 ? AccountAdjustmentRecordType.ReduceCurrency : AccountAdjustmentRecordType.GrantCurrency, code, Math.Abs(amount));

    /// <param name="amount">Below zero takes.</param>
    public static AccountAdjustmentRecord Good(string code, long amount, long duration = 0) =>
        new(amount < 0 && duration <= 0 ? AccountAdjustmentRecordType.RemoveGood : AccountAdjustmentRecordType.GrantGood, code, Math.Abs(amount), duration);

    public bool IsCurrencyAdjustment() => Type is AccountAdjustmentRecordType.GrantCurrency or AccountAdjustmentRecordType.ReduceCurrency;

    public bool IsGoodAdjustment() => !IsCurrencyAdjustment();

    public bool IsGrant() => Type is AccountAdjustmentRecordType.GrantGood or AccountAdjustmentRecordType.GrantCurrency;

    public long GetAmountPlusOrMinus() => IsGrant() ? Amount : -Amount;

    /// <summary>What undoes it.</summary>
    public AccountAdjustmentRecord GetInverse() => Type switch
    {
        AccountAdjustmentRecordType.GrantGood => this with { Type = AccountAdjustmentRecordType.RemoveGood },
        AccountAdjustmentRecordType.RemoveGood => this with { Type = AccountAdjustmentRecordType.GrantGood, Duration = 0 },
        AccountAdjustmentRecordType.GrantCurrency => this with { Type = AccountAdjustmentRecordType.ReduceCurrency, Duration = 0 },
        _ => this with { Type = AccountAdjustmentRecordType.GrantCurrency, Duration = 0 },
    };

    /// <summary>Both in one. The other's duration is lost.</summary>
    public AccountAdjustmentRecord CombineWithAdjustment(AccountAdjustmentRecord other)
    {
        var sum = checked(GetAmountPlusOrMinus() + other.GetAmountPlusOrMinus());
        return (IsCurrencyAdjustment() ? Currency(Code, sum) : Good(Code, sum)) with { Duration = Duration };
    }

    public OrderedMap ToDictionary() => new()
    {
        ["class"] = "accountAdjustmentRecord", ["accountAdjustmentRecordType"] = $"{Type}", ["code"] = Code, ["amount"] = Amount, ["duration"] = Duration,
    };

    /// <exception cref="ArgumentException">It is of no kind.</exception>
    public static AccountAdjustmentRecord FromDictionary(OrderedMap saved) => new(
        Enum.Parse<AccountAdjustmentRecordType>(saved.GetString("accountAdjustmentRecordType") ?? ""),
        saved.GetString("code") ?? "", saved.GetLong("amount"), saved.GetLong("duration"));
}
