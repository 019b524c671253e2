namespace Economy;

/// <summary>An amount of a currency or a good that comes to the player's account, or leaves it.</summary>
/// <param name="Amount">Never below zero: the type tells whether it is added or taken.</param>
/// <param name="Duration">Seconds, for a good that is only lent.</param>
public sealed record AccountAdjustmentRecord(AccountAdjustmentRecordType Type, string Code, long Amount, long Duration = 0)
{
    /// <param name="amount">An amount below zero is taken.</param>
    public static AccountAdjustmentRecord Currency(string code, long amount) =>
        new(amount < 0 ? AccountAdjustmentRecordType.ReduceCurrency : AccountAdjustmentRecordType.GrantCurrency, code, Math.Abs(amount));

    /// <param name="amount">An amount below zero is taken.</param>
    public static AccountAdjustmentRecord Good(string code, long amount, long duration = 0) =>
        new(amount < 0 && duration <= 0 ? AccountAdjustmentRecordType.RemoveGood : AccountAdjustmentRecordType.GrantGood, code, Math.Abs(amount), duration);

    public bool IsCurrencyAdjustment() => Type is AccountAdjustmentRecordType.GrantCurrency or AccountAdjustmentRecordType.ReduceCurrency;

    public bool IsGoodAdjustment() => !IsCurrencyAdjustment();

    public bool IsGrant() => Type is AccountAdjustmentRecordType.GrantGood or AccountAdjustmentRecordType.GrantCurrency;

    public long GetAmountPlusOrMinus() => IsGrant() ? Amount : -Amount;

    /// <summary>The adjustment that undoes this one.</summary>
    public AccountAdjustmentRecord GetInverse() => Type switch
    {
        AccountAdjustmentRecordType.GrantGood => this with { Type = AccountAdjustmentRecordType.RemoveGood },
        AccountAdjustmentRecordType.RemoveGood => this with { Type = AccountAdjustmentRecordType.GrantGood, Duration = 0 },
        AccountAdjustmentRecordType.GrantCurrency => this with { Type = AccountAdjustmentRecordType.ReduceCurrency, Duration = 0 },
        _ => this with { Type = AccountAdjustmentRecordType.GrantCurrency, Duration = 0 },
    };

    /// <summary>The sum of both adjustments. The duration of the other one is lost.</summary>
    public AccountAdjustmentRecord CombineWithAdjustment(AccountAdjustmentRecord other)
    {
        var sum = checked(GetAmountPlusOrMinus() + other.GetAmountPlusOrMinus());
        return (IsCurrencyAdjustment() ? Currency(Code, sum) : Good(Code, sum)) with { Duration = Duration };
    }

    public OrderedMap ToDictionary() => new()
    {
        ["class"] = "accountAdjustmentRecord", ["accountAdjustmentRecordType"] = $"{Type}", ["code"] = Code, ["amount"] = Amount, ["duration"] = Duration,
    };

    /// <exception cref="ArgumentException">The type is unknown.</exception>
    public static AccountAdjustmentRecord FromDictionary(OrderedMap saved) => new(
        Enum.Parse<AccountAdjustmentRecordType>(saved.GetString("accountAdjustmentRecordType") ?? ""),
        saved.GetString("code") ?? "", saved.GetLong("amount"), saved.GetLong("duration"));
}
