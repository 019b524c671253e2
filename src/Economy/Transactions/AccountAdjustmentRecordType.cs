namespace Economy;

/// <summary>What an adjustment does. The names are stored.</summary>
public enum AccountAdjustmentRecordType
{
    GrantGood,
    RemoveGood,
    GrantCurrency,
    ReduceCurrency,
}
