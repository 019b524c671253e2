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
    }

    private void LeaveFarm()
    {
        WQGameNotifications.BuildingConstructionComplete -= OnBuildingConstructionComplete;
        WQGameNotifications.ClearDebris -= OnClearDebris;
        WQGameNotifications.EntityTend -= OnEntityTend;
        WQGameNotifications.EntityUpgrade -= OnEntityUpgrade;
        WQGameNotifications.LandExpansion -= OnLandExpansion;
    }

    private void OnBuildingConstructionComplete(string itemId) => Count(QuestTaskType.BuildingConstructionComplete, task => task.param.IsOpenOrHolds(itemId));

    private void OnClearDebris(string itemId) => Count(QuestTaskType.ClearDebris, task =>
        string.Equals(task.param, "any", StringComparison.OrdinalIgnoreCase) || task.param?.Split(',').Contains(itemId) == true);

    private void OnEntityTend(string itemId) => Count(QuestTaskType.EntityTend, task => task.param.IsOpenOrHolds(itemId));

    private void OnEntityUpgrade(string itemId) => Count(QuestTaskType.EntityUpgrade, task => task.param.IsOpenOrHolds(itemId));

    private void OnLandExpansion(string id, string eventId) =>
        Count(QuestTaskType.LandExpansion, task => task.subtype.IsOpenOr(eventId) && task.param.IsOpenOr(id));
}
