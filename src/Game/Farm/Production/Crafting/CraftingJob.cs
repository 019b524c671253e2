namespace Shopvane;

/// <summary>Something that a workshop makes, has made, or will make when its turn comes.</summary>
public class CraftingJob
{
    /// <summary>Each leaps beside the one before it.</summary>
    private const float PickupWidth = 56f;

    public string RewardName;
    public int RewardCount;

    /// <summary>In Unix seconds. For a job that waits it is an outlook.</summary>
    public long CompletesAtTime;

    public int DurationInSeconds;

    /// <summary>The item's own price for finishing at once, as it was when the job began.</summary>
    public int Cost;

    public string ExtraData;

    /// <summary>What collecting it brings.</summary>
    public readonly DooberBatch dooberBatch = new();

    public CraftingJob(string rewardName, int rewardCount, long completesAtTime, int jobDuration, int cost, string? extraData = null)
    {
        (RewardName, RewardCount, CompletesAtTime) = (rewardName, rewardCount, completesAtTime);
        (DurationInSeconds, Cost, ExtraData) = (jobDuration, cost, extraData ?? "");
        var item = ItemManager.Instance?.GetItem(rewardName);
        // Several pieces in one job bring as much experience as one after the other.
        if (!string.IsNullOrEmpty(item?.craftingLoot))
            dooberBatch.LootTables.AddRange(Enumerable.Repeat(item.craftingLoot, rewardCount));
        if (string.IsNullOrEmpty(item?.craftingRewardOverride))
            dooberBatch.Doobers[rewardName] = rewardCount;
        else
            dooberBatch.Doobers[item.craftingRewardOverride] = item.craftingRewardAmountOverride;
    }

    public long RemainingTimeInSeconds => Math.Max(0, CompletesAtTime - WQTime.CurrentUnix());

    /// <summary>Below 0 once it is over.</summary>
    public float RemainingTimeInSecondsFloat => WQTime.SecondsUntil(CompletesAtTime);

    public CraftingState State => RemainingTimeInSeconds > 0 ? CraftingState.Working : CraftingState.Done;

    public static CraftingJob Load(OrderedMap saved) => new(
        QXUtil.GetOrDefault(saved, "RewardName", ""),
        QXUtil.GetOrDefault(saved, "RewardCount", 1),
        QXUtil.GetOrDefault(saved, "CompletesAtTime", 0L),
        QXUtil.GetOrDefault(saved, "DurationInSeconds", 0),
        QXUtil.GetOrDefault(saved, "Cost", 0),
        QXUtil.GetOrDefault(saved, "ExtraData", ""));

    public BlobSaveDictionary Save() => new()
    {
        { "RewardName", RewardName },
        { "RewardCount", RewardCount },
        { "CompletesAtTime", CompletesAtTime },
        { "DurationInSeconds", DurationInSeconds },
        { "Cost", Cost },
        { "ExtraData", ExtraData },
    };

    public bool CanDooberReward(bool showDialogsOnFailure) => dooberBatch.TestDooberAttempt(showDialogsOnFailure) == DooberBatch.Result.Success;

    /// <summary>Lets all that it brings leap out of a place of the interface. False, and nothing is given, when the storage is full.</summary>
    public bool DooberReward(Vector3 position, string reason)
    {
        if (dooberBatch.RollDoobers(true) != DooberBatch.Result.Success)
            return false;
        foreach (var (item, amount) in dooberBatch.DroppedDoobers ?? [])
        {
            HarvestDoober.Create(item, amount, position, reason);
            position.X += PickupWidth * UIRoot.Unit;
        }
        return true;
    }
}
