namespace Economy;

/// <summary>How far a transaction is. The names are stored.</summary>
public enum TransactionStatus
{
    /// <summary>The service doesn't know of it yet.</summary>
    Pending,

    /// <summary>The service has said what the player gets for his money.</summary>
    Processed,

    /// <summary>The player has got it.</summary>
    Finished,

    /// <summary>The service wouldn't hear of it, and the money went back.</summary>
    Failed,

    /// <summary>Holds here, and waits for its checkpoint.</summary>
    Incurred,

    /// <summary>The service knows how it ended.</summary>
    Reconciled,
}
