namespace Shopvane;

/// <summary>Something that a workshop makes, has made, or will make when its turn comes.</summary>
public class CraftingJob
{
    /// <summary>How far apart the pickups leap out.</summary>
    private const float PickupWidth = 56f;

    public string RewardName;
    public int RewardCount;

    /// <summary>When the job is done, in Unix seconds. For a job that still waits this is an estimate.</summary>
    public long CompletesAtTime;

    public int DurationInSeconds;

    /// <summary>The item's own price for finishing at once, as it was when the job began.</summary>
    public int Cost;

    public string ExtraData;

    /// <summary>What the player gets back if the workshop is sold before the job is done.</summary>
    public readonly Dictionary<string, int> Ingredients = [];

    /// <summary>What the player gets for collecting the job.</summary>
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

    /// <summary>Seconds until the job is done; below 0 once it is over.</summary>
    public float RemainingTimeInSecondsFloat => WQTime.SecondsUntil(CompletesAtTime);

    public CraftingState State => RemainingTimeInSeconds > 0 ? CraftingState.Working : CraftingState.Done;

    public static CraftingJob Load(OrderedMap saved)
    {
        var job = new CraftingJob(
            QXUtil.GetOrDefault(saved, "RewardName", ""),
            QXUtil.GetOrDefault(saved, "RewardCount", 1),
            QXUtil.GetOrDefault(saved, "CompletesAtTime", 0L),
            QXUtil.GetOrDefault(saved, "DurationInSeconds", 0),
            QXUtil.GetOrDefault(saved, "Cost", 0),
            QXUtil.GetOrDefault(saved, "ExtraData", ""));
        if (saved.GetValueOrDefault("Ingredients") is OrderedMap ingredients)
            foreach (var ingredient in ingredients.Keys)
                job.Ingredients[ingredient] = QXUtil.GetOrDefault(ingredients, ingredient, 0);
        return job;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "RewardName", RewardName },
        { "RewardCount", RewardCount },
        { "CompletesAtTime", CompletesAtTime },
        { "DurationInSeconds", DurationInSeconds },
        { "Cost", Cost },
        { "ExtraData", ExtraData },
        { "Ingredients", new BlobSaveDictionary(((IDictionary)Ingredients).GetEnumerator()) },
    };

    public bool CanDooberReward(bool showDialogsOnFailure) => dooberBatch.TestDooberAttempt(showDialogsOnFailure) == DooberBatch.Result.Success;

    /// <summary>Lets all that the job brings leap out of a place of the interface. When the storage is full, it returns false and gives nothing.</summary>
    public bool DooberReward(Vector3 position, string reason)
    {
        if (dooberBatch.RollDoobers(showDialogsOnFailure: true) != DooberBatch.Result.Success)
            return false;
        foreach (var (item, amount) in dooberBatch.DroppedDoobers ?? [])
        {
            HarvestDoober.Create(item, amount, position, reason);
            position.X += PickupWidth * UIRoot.Unit;
        }
        return true;
    }
}
