namespace Shopvane;

public enum HeroState
{
    /// <summary>At home, and free.</summary>
    IDLE,

    /// <summary>Exploring.</summary>
    BUSY,

    /// <summary>A knight whose time is over.</summary>
    EXPIRED,

    /// <summary>One of the player's own who is away for a while.</summary>
    DISPATCHED,

    /// <summary>A knight on loan who has explored for the player once.</summary>
    SAD,

    /// <summary>A friend whose visit is over.</summary>
    EXPIRED_FRI,
}
