namespace Shopvane;

/// <summary>What happens to rewards that don't fit into barn and silo.</summary>
public enum VaultOverflowMode
{
    /// <summary>Nothing is given.</summary>
    Abort = 0,

    /// <summary>What fits is given.</summary>
    Discard = 1,

    /// <summary>Everything is given.</summary>
    Ignore = 2,
}
