namespace Shopvane;

public enum HeroState
{
    /// <summary>At home, and free.</summary>
    IDLE,

    /// <summary>Explores.</summary>
    BUSY,

    /// <summary>A knight whose time is over.</summary>
    EXPIRED,

    /// <summary>One of the player's own who is away for a while.</summary>
    DISPATCHED,

    /// <summary>Used up.</summary>
    SAD,

    /// <summary>A friend whose visit is over.</summary>
    EXPIRED_FRI,
}
