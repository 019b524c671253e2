namespace Economy;

/// <summary>How far a transaction is. The names are stored.</summary>
public enum TransactionStatus
{
    /// <summary>The service doesn't know of it yet.</summary>
    Pending,

    /// <summary>The service has told what the player gets for the money.</summary>
    Processed,

    /// <summary>The player has got the goods.</summary>
    Finished,

    /// <summary>The service or the store refused it, and any money was returned.</summary>
    Failed,

    /// <summary>Counts here already, but the service isn't told before the game has saved.</summary>
    Incurred,

    /// <summary>The service knows how it ended.</summary>
    Reconciled,
}
