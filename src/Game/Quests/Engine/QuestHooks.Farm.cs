namespace Shopvane;

public partial class QuestHooks
{
    private const string Started = "started";
    private const string Completed = "completed";

    private void ListenToFarm()
    {
        WQGameNotifications.BuildingConstructionComplete += OnBuildingConstructionComplete;
        WQGameNotifications.ClearDebris += OnClearDebris;
        WQGameNotifications.EntityTend += OnEntityTend;
        WQGameNotifications.EntityUpgrade += OnEntityUpgrade;
        WQGameNotifications.LandExpansion += OnLandExpansion;
        WQGameNotifications.CraftingJobStarted += OnCraftingJobStarted;
        WQGameNotifications.CraftingJobDone += OnCraftingJobDone;
        MillStage.ObjectToolCompleteTap += OnSown;
        MillStage.ObjectWaitStarted += OnGrowing;
        MillStage.Collect += OnHarvested;
        ObjectToolInteractStage.ObjectToolCompleteTap += OnSown;
        ObjectTapStage.Collect += OnHarvested;
        MillStage.ObjectCollected += OnCollected;
        TreasureChestController.OnRewardsApplied += OnChestOpened;
    }

    private void LeaveFarm()
    {
        WQGameNotifications.BuildingConstructionComplete -= OnBuildingConstructionComplete;
        WQGameNotifications.ClearDebris -= OnClearDebris;
        WQGameNotifications.EntityTend -= OnEntityTend;
        WQGameNotifications.EntityUpgrade -= OnEntityUpgrade;
        WQGameNotifications.LandExpansion -= OnLandExpansion;
        WQGameNotifications.CraftingJobStarted -= OnCraftingJobStarted;
        WQGameNotifications.CraftingJobDone -= OnCraftingJobDone;
        MillStage.ObjectToolCompleteTap -= OnSown;
        MillStage.ObjectWaitStarted -= OnGrowing;
        MillStage.Collect -= OnHarvested;
        ObjectToolInteractStage.ObjectToolCompleteTap -= OnSown;
        ObjectTapStage.Collect -= OnHarvested;
        MillStage.ObjectCollected -= OnCollected;
        TreasureChestController.OnRewardsApplied -= OnChestOpened;
    }

    private void OnBuildingConstructionComplete(string itemId) => Count(QuestTaskType.BuildingConstructionComplete, task => task.param.IsOpenOrHolds(itemId));

    private void OnClearDebris(string itemId) => Count(QuestTaskType.ClearDebris, task =>
        string.Equals(task.param, "any", StringComparison.OrdinalIgnoreCase) || task.param?.Split(',').Contains(itemId) == true);

    private void OnEntityTend(string itemId) => Count(QuestTaskType.EntityTend, task => task.param.IsOpenOrHolds(itemId));

    private void OnEntityUpgrade(string itemId) => Count(QuestTaskType.EntityUpgrade, task => task.param.IsOpenOrHolds(itemId));

    private void OnLandExpansion(string id, string eventId) =>
        Count(QuestTaskType.LandExpansion, task => task.subtype.IsOpenOr(eventId) && task.param.IsOpenOr(id));

    private void OnCraftingJobStarted(string jobName, CraftingJob job) => CountCrafting(Started, jobName, job);

    private void OnCraftingJobDone(string jobName, CraftingJob job) => CountCrafting(Completed, jobName, job);

    /// <param name="jobName">The workshop's name; what follows a comma tells several of one kind apart.</param>
    private void CountCrafting(string step, string jobName, CraftingJob job) => Count(QuestTaskType.Crafting, task =>
        task.subtype.IsOpenOr(step) && task.param.IsOpenOr(job.RewardName) && task.param2.IsOpenOr(jobName.Split(',')[0]), job.RewardCount);

    private void OnSown(IProtoToolInteractStage interactData)
    {
        if (interactData is IProtoHarvestable { lootItem: { Length: > 0 } item })
            Count(QuestTaskType.BuildingInteract, task => task.subtype.IsOpenOr(Started) && task.param.IsOpenOr(item));
    }

    private void OnHarvested(string itemId, Dictionary<string, int>? lootItems)
    {
        if (itemId.Length > 0)
            Count(QuestTaskType.BuildingInteract, task => task.subtype.IsOpenOr(Completed) && task.param.IsOpenOr(itemId));
    }

    private void OnGrowing(MillStage stage, string itemId) => Count(QuestTaskType.MillStartedEvent, task => task.param.IsOpenOr(stage.getLootTableId()));

    private void OnCollected(MillStage stage, string itemId) => Count(QuestTaskType.MillCompletedEvent, task => task.param.IsOpenOr(stage.getLootTableId()));

    private void OnChestOpened(IReadOnlyDictionary<string, int> rewards) => Count(QuestTaskType.TreasureChestOpened);
}
