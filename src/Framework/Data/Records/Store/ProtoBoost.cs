namespace Shopvane;

/// <summary>A timed boost sold during an event.</summary>
[ProtoDerivedFromData(129)]
public class ProtoBoost : ProtoData
{
    /// <summary>The event it belongs to.</summary>
    [ProtoMember(2), RefersTo(typeof(ProtoEvent))] public string? typeID;

    [ProtoMember(3)] public string? property;

    /// <summary>Bonus in percent.</summary>
    [ProtoMember(4)] public int amount;

    [ProtoMember(5), RefersTo(typeof(ProtoInventoryItem))] public string? currency;
    [ProtoMember(6)] public int price;

    /// <summary>Seconds that the boost lasts from its purchase on.</summary>
    [ProtoMember(7)] public int duration;

    [ProtoMember(8), RefersTo(typeof(AtlasSprite))] public string? iconName;
    [ProtoMember(9)] public string? color;

    /// <summary>The price of the boost. If it costs coins, it grows with the player's level.</summary>
    public int GetPrice()
    {
        var inventory = currency != "coin" || WQPlayer.Instance == null ? null : WQPlayer.Instance.GetInventory("currency");
        if (inventory == null || WQProtoDatabase.GetProtoLevelForLevel(inventory.GetCount("level")) is not { } level)
            return price;
        return (int)MathF.Round((level.boostCoinPriceMultiplier + 100) / 100f * price);
    }
}
