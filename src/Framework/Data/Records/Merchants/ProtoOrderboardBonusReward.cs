namespace Shopvane;

/// <summary>A reward of the bonus bar, with its chance from 0 to 1.</summary>
public class ProtoOrderboardBonusReward
{
    [ProtoMember(1), RefersTo(typeof(ProtoInventoryItem))] public string? rewardId;
    [ProtoMember(2)] public int rewardAmount;
    [ProtoMember(3)] public float chance;

    private KeyValuePair<string, int>? bonusReward;

    public KeyValuePair<string, int> BonusReward => bonusReward ??= new(rewardId!, rewardAmount);
}
