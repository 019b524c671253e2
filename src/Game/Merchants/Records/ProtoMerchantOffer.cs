namespace Shopvane;

/// <summary>What a merchant asks for and pays. Most are made while playing.</summary>
public class ProtoMerchantOffer
{
    [ProtoMember(1)] public string? id;
    [ProtoMember(2)] public string? merchantId { get; set; }
    [ProtoMember(5)] public int salePrice { get; set; }
    [ProtoMember(6)] public string? orderId { get; set; }
    [ProtoMember(7)] public MerchantOfferItem[]? items { get; set; }
    [ProtoMember(10)] public int minLevel;
    [ProtoMember(11)] public int maxLevel;
    [ProtoMember(12)] public int maxSlots;

    /// <summary>Weight in the merchant's draw.</summary>
    [ProtoMember(13)] public float chances;

    [ProtoMember(14)] public int bonus;
    [ProtoMember(15)] public int basePrice;

    /// <summary>Until this time of day the price climbs from the base price by the bonus.</summary>
    [ProtoMember(16)] public string? bestTime;

    [ProtoMember(17)] public int xp;

    public int coinPrice = 1;

    /// <summary>"" when new, then "wait", "unveiling" or "complete".</summary>
    public string state = "";
    public long dismissTime;

    /// <summary>Hangs there from then on, in Unix seconds; 0 before anybody looked.</summary>
    public long since;

    public int index = -1;
    public string sourceId = "";
    public MerchantManager.SourceType sourceType;
    public int sourceCount;
    public int xpBonus;
    public long duration;
    public int points;
    public int pointMultiplier;
    public ProtoInventoryItem? protoItem;

    /// <summary>Amount of the first item, -1 without one.</summary>
    public int amount
    {
        get => items is { Length: > 0 } ? items[0].amount : -1;
        set => FirstItem().amount = value;
    }

    public string itemId
    {
        get => items is { Length: > 0 } ? items[0].itemId : "";
        set => FirstItem().itemId = value;
    }

    /// <summary>The copy shares its items: give it its own before changing them.</summary>
    public ProtoMerchantOffer Clone() => (ProtoMerchantOffer)MemberwiseClone();

    private MerchantOfferItem FirstItem()
    {
        if (items is not { Length: > 0 })
            items = [new MerchantOfferItem()];
        return items[0];
    }
}
