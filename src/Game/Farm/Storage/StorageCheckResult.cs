namespace Shopvane;

/// <summary>Whether goods fit into barn and silo, and what stays outside.</summary>
public sealed class StorageCheckResult
{
    public bool success { get; set; }

    /// <summary>How much both storages would hold above their room; 0 when only the limit of an item was passed.</summary>
    public int totalOverflow { get; set; }

    /// <summary>How many of each item don't fit in.</summary>
    public Dictionary<string, int> itemOverflow { get; } = [];
}
