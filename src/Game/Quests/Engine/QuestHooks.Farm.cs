namespace Shopvane;

public partial class QuestHooks
{
    private void ListenToFarm()
    {
        WQGameNotifications.BuildingConstructionComplete += OnBuildingConstructionComplete;
        WQGameNotifications.ClearDebris += OnClearDebris;
        WQGameNotifications.EntityTend += OnEntityTend;
        WQGameNotifications.EntityUpgrade += OnEntityUpgrade;
        WQGameNotifications.LandExpansion += OnLandExpansion;
        MillStage.ObjectWaitStarted += OnMillStarted;
        MillStage.ObjectCollected += OnMillCollected;
        TreasureChestController.OnRewardsApplied += OnTreasureChestOpened;
    }

    private void LeaveFarm()
    {
        WQGameNotifications.BuildingConstructionComplete -= OnBuildingConstructionComplete;
        WQGameNotifications.ClearDebris -= OnClearDebris;
        WQGameNotifications.EntityTend -= OnEntityTend;
        WQGameNotifications.EntityUpgrade -= OnEntityUpgrade;
        WQGameNotifications.LandExpansion -= OnLandExpansion;
        MillStage.ObjectWaitStarted -= OnMillStarted;
        MillStage.ObjectCollected -= OnMillCollected;
        TreasureChestController.OnRewardsApplied -= OnTreasureChestOpened;
    }

    private void OnBuildingConstructionComplete(string itemId) => Count(QuestTaskType.BuildingConstructionComplete, task => task.param.IsOpenOrHolds(itemId));

    private void OnTreasureChestOpened(IReadOnlyDictionary<string, int> rewards) => Count(QuestTaskType.TreasureChestOpened, static _ => true);

    private void OnClearDebris(string itemId) => Count(QuestTaskType.ClearDebris, task =>
        string.Equals(task.param, "any", StringComparison.OrdinalIgnoreCase) || task.param?.Split(',').Contains(itemId) == true);

    private void OnEntityTend(string itemId) => Count(QuestTaskType.EntityTend, task => task.param.IsOpenOrHolds(itemId));

    private void OnEntityUpgrade(string itemId) => Count(QuestTaskType.EntityUpgrade, task => task.param.IsOpenOrHolds(itemId));

    private void OnMillStarted(MillStage stage, string itemId) => CountMill(QuestTaskType.MillStartedEvent, stage);

    private void OnMillCollected(MillStage stage, string itemId) => CountMill(QuestTaskType.MillCompletedEvent, stage);

    /// <summary>By what it gives, so that all fields of a kind count.</summary>
    private void CountMill(QuestTaskType type, MillStage stage) => Count(type, task => task.param.IsOpenOr(stage.getLootTableId() ?? ""));

    private void OnLandExpansion(string id, string eventId) =>
        Count(QuestTaskType.LandExpansion, task => task.subtype.IsOpenOr(eventId) && task.param.IsOpenOr(id));
}
