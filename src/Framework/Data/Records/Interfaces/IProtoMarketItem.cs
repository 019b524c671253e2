namespace Shopvane;

/// <summary>Something that the build store sells.</summary>
public interface IProtoMarketItem
{
    /// <summary>How many saved objects of this record are loaded at most, if the server switches that limit on.</summary>
    int blobLoadLimit { get; set; }

    int buildAmount { get; set; }

    /// <summary>The item that the player gets when the object is built.</summary>
    string? buildItem { get; set; }

    ProtoExpression? buyableExpression { get; set; }

    /// <summary>How many objects the whole group may have.</summary>
    int groupLimit { get; set; }

    string? groupName { get; set; }

    /// <summary>Whether the player has a free one.</summary>
    bool isGranted { get; set; }

    int levelUnlock { get; set; }

    ProtoExpression? limitedTimeExpression { get; set; }

    int marketCategory { get; set; }

    string? marketIcon { get; set; }

    /// <summary>The position within the category, smallest first.</summary>
    int marketPriority { get; set; }

    /// <summary>How many objects of this record there may be, if no group limit applies.</summary>
    int maxInstances { get; set; }

    KeyValuePair<string, int>[]? purchaseCosts { get; }

    /// <summary>Coins for selling it; at least 1 is paid.</summary>
    int sellPrice { get; set; }

    bool showInMarket { get; set; }

    /// <summary>Whether it is left out of the notices about what has become available.</summary>
    bool suppressAvailabilityAlert { get; set; }

    /// <summary>The store lists the object while this is true; without a condition, once the player's level reveals it.</summary>
    ProtoExpression? visibleExpression { get; set; }
}
