namespace Shopvane;

/// <summary>A plot of land; its id is "x,y".</summary>
[ProtoDerivedFromData(207)]
public class ProtoLandExpansion : ProtoData
{
    /// <summary>
    /// "purchased" for land that is owned from the start, "outOfBounds" for places off the grid, else the building whose completion opens the plot.
    /// </summary>
    [ProtoMember(3)] public string? hero { get; set; }

    /// <summary>The level that opens the plot; below 0 it stays locked.</summary>
    [ProtoMember(8)] public int unlockLevel { get; set; }

    [ProtoMember(10)] public int unlockCoins { get; set; }
    [ProtoMember(12), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
    [ProtoMember(13), RefersTo(typeof(ProtoInventoryItem))] public string? buildItem { get; set; }
    [ProtoMember(14)] public int buildAmount { get; set; }

    /// <summary>"Royal:…" or "POI:…" marks special plots.</summary>
    [ProtoMember(16), SpreadsheetColumnName("plotContains")] public string? dc_plotContains { get; set; }

    /// <summary>The level from which the player can pay for the missing levels; below 0 never.</summary>
    [ProtoMember(17)] public int minUnlockLevelBuyThrough { get; set; }

    [ProtoMember(18), RefersTo(typeof(Label))] public string? customPurchaseText { get; set; }
    [ProtoMember(19), RefersTo(typeof(Label))] public string? customErrorText { get; set; }
    [ProtoMember(20), RefersTo(typeof(AtlasSprite))] public string? customIcon { get; set; }

    /// <summary>Gems that buy the plot outright.</summary>
    [ProtoMember(21)] public int keyCost { get; set; }

    public int x, y;

    /// <summary>Centre of the plot in the world.</summary>
    public Vector3 position;
}
