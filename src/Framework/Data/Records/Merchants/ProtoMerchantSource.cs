namespace Shopvane;

/// <summary>An item that a merchant may ask for.</summary>
public class ProtoMerchantSource
{
    [ProtoMember(1)] public string? merchantId { get; set; }
    [ProtoMember(2), RefersTo(typeof(ProtoInventoryItem), typeof(ProtoInventoryBundle))] public string? itemId { get; set; }

    /// <summary>Weight in the draw.</summary>
    [ProtoMember(3)] public int chance { get; set; }

    /// <summary>Most open offers of the item at once.</summary>
    [ProtoMember(4)] public int maxSlots { get; set; }

    [ProtoMember(5)] public int pikeSpecialChance { get; set; }

    /// <summary>Event points for each unit.</summary>
    [ProtoMember(6)] public int points;

    [ProtoMember(7)] public int minPoints;

    /// <summary>Percent of the event points; 0 means 100.</summary>
    [ProtoMember(8)] public int pointMultiplier;

    [ProtoMember(9)] public int maxPoints;
}
