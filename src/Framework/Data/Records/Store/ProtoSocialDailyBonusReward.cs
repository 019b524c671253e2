namespace Shopvane;

/// <summary>A prize of the daily wheel.</summary>
[ProtoDerivedFromData(221)]
public class ProtoSocialDailyBonusReward : ProtoData
{
    [ProtoMember(2), RefersTo(typeof(ProtoInventoryItem))] public string? itemId { get; set; }
    [ProtoMember(3)] public int amount { get; set; }
    [ProtoMember(4)] public ProtoExpression? filterExpression { get; set; }
    [ProtoMember(5)] public SocialDailyBonusRewardType category { get; set; }
    [ProtoMember(6)] public int spinLevel { get; set; }
    [ProtoMember(7)] public float dropRate { get; set; }
    [ProtoMember(8)] public float spinLevel1DropRate { get; set; }
    [ProtoMember(9)] public float spinLevel2DropRate { get; set; }
    [ProtoMember(10)] public float spinLevel3DropRate { get; set; }
    [ProtoMember(11)] public float spinLevel4DropRate { get; set; }
    [ProtoMember(12)] public int maxLevel { get; set; }
    [ProtoMember(13)] public ProtoExpression? amountExpression { get; set; }

    public int GetAmount() => Math.Max(1, amountExpression != null ? amountExpression.EvaluateOrDefault(1) : amount);
}
