namespace Economy;

/// <summary>How far a purchase is.</summary>
public enum TransactionStatus
{
    /// <summary>Paid at the store; the service hasn't said yet what the player gets.</summary>
    Pending,

    /// <summary>The service has said it.</summary>
    Processed,

    /// <summary>The player has got it.</summary>
    Finished,

    /// <summary>The service wouldn't hear of it, and the money went back.</summary>
    Failed,

    /// <summary>The service knows how it ended.</summary>
    Reconciled,
}
