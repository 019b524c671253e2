namespace Shopvane;

/// <summary>Keeps the log of currency movements. Nothing is logged yet.</summary>
public class CurrencyTransactionsBlobManager : Component;
