namespace Economy;

/// <summary>Real money.</summary>
public sealed record Price(decimal Value, string CurrencyCode);
