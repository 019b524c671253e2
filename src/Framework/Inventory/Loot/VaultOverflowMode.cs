namespace Shopvane;

/// <summary>What becomes of rewards that do not fit into barn and silo.</summary>
public enum VaultOverflowMode
{
    /// <summary>Nothing is given.</summary>
    Abort = 0,

    /// <summary>What fits is given.</summary>
    Discard = 1,

    /// <summary>Everything is given.</summary>
    Ignore = 2,
}
