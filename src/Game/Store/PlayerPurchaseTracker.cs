namespace Shopvane;

/// <summary>What the player has paid with real money, for the rules of the design data.</summary>
public sealed class PlayerPurchaseTracker : SavedComponent
{
    public static PlayerPurchaseTracker? Instance { get; private set; }

    /// <summary>In the currency of the store.</summary>
    [Runtime] public float TotalSpent { get; private set; }

    [Runtime] public int TotalTransactions { get; private set; }

    /// <summary>In Unix seconds; 0 for who never paid.</summary>
    [Runtime] public long LastTransactionTimestamp { get; private set; }

    public float AverageSpent => TotalTransactions == 0 ? 0f : TotalSpent / TotalTransactions;

    public override void Attached() => Instance = this;

    public void Record(float spent)
    {
        TotalSpent += spent;
        TotalTransactions++;
        LastTransactionTimestamp = WQTime.CurrentUnix();
        WQGameManager.RequestSaveUserBlob();
    }

    public bool HasPaidWithin(long days) => WQTime.CurrentUnix() < LastTransactionTimestamp + days * WQTime.DAY;

    protected override void Exchange(SavedFields fields)
    {
        TotalSpent = fields.Value("totalSpent", TotalSpent);
        TotalTransactions = fields.Value("totalTransactions", TotalTransactions);
        LastTransactionTimestamp = fields.Value("lastTransactionTimestamp", LastTransactionTimestamp);
    }
}
