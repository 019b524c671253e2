namespace Shopvane;

/// <summary>Whatever the build store sells.</summary>
public interface IProtoMarketItem
{
    /// <summary>Most saved objects of the record that load, where the server switches that limit on.</summary>
    int blobLoadLimit { get; set; }

    int buildAmount { get; set; }

    /// <summary>Reward when the object is built.</summary>
    string? buildItem { get; set; }

    ProtoExpression? buyableExpression { get; set; }

    /// <summary>Most objects of the whole group.</summary>
    int groupLimit { get; set; }

    string? groupName { get; set; }

    /// <summary>The player holds a free one.</summary>
    bool isGranted { get; set; }

    int levelUnlock { get; set; }

    ProtoExpression? limitedTimeExpression { get; set; }

    int marketCategory { get; set; }

    string? marketIcon { get; set; }

    /// <summary>Place within the category, smallest first.</summary>
    int marketPriority { get; set; }

    /// <summary>Most objects of the record, where no group limit applies.</summary>
    int maxInstances { get; set; }

    KeyValuePair<string, int>[]? purchaseCosts { get; }

    /// <summary>Coins for selling it; at least 1 is paid.</summary>
    int sellPrice { get; set; }

    bool showInMarket { get; set; }

    /// <summary>Not announced when it becomes available.</summary>
    bool suppressAvailabilityAlert { get; set; }

    /// <summary>Listed while this holds; when empty, once the player's level reveals it.</summary>
    ProtoExpression? visibleExpression { get; set; }
}
