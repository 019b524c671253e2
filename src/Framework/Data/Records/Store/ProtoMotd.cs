namespace Shopvane;

/// <summary>A message of the day, and how often this player has seen it.</summary>
[ProtoDerivedFromData(216)]
public class ProtoMotd : ProtoData
{
    [ProtoMember(2), RefersTo(typeof(ProtoExperiment))] public string? experimentName;
    [ProtoMember(3)] public int[]? variants;
    [ProtoMember(4)] public int levelRequirement;
    [ProtoMember(5)] public ProtoExpression? customRequirements;
    [ProtoMember(6), RefersTo(typeof(WQDialog))] public string? prefab;

    /// <summary>Seconds until it may return after a purchase, "later" or the end of its limited time.</summary>
    [ProtoMember(7)] public int cooldownSeconds;

    /// <summary>Seconds that it is offered before it cools down; 0 means no limit.</summary>
    [ProtoMember(8)] public int limitedTimeSeconds;

    [ProtoMember(10)] public MotdCardType cardType;
    [ProtoMember(13), RefersTo(typeof(IProtoMarketItem))] public string? marketItemId;

    /// <summary>The purchase or event that the card presents.</summary>
    [ProtoMember(14), RefersTo(typeof(ProtoEvent), typeof(ProtoInAppPurchase))] public string? cardDataProtoId;

    [ProtoMember(15), RefersTo(typeof(ProtoHero))] public string? heroName;
    [ProtoMember(16)] public string? heroAnimation;

    /// <summary>How often it pops up by itself at most; 0 means no limit.</summary>
    [ProtoMember(17)] public int autopopMaxViews;

    [ProtoMember(18)] public int autopopCooldownSeconds;
    [ProtoMember(19), RefersTo(typeof(ProtoFlashSaleMotd))] public string? flashSaleId;

    public bool runtimeViewed;
    public int runtimeAutopopViewedCount;
    public long runtimeCooldownExpiration;
    public long runtimeLimitedTimeExpiration;
    public long runtimeNextAllowedAutopop;

    /// <summary>Why the card wasn't shown the last time.</summary>
    public string? diagnosticMessage;
}
