/*
 * Listens from Awake to OnDestroy for completed buildings and starts the quest if the news
 * concerns its own object.
 */
namespace Shopvane;

/// <summary>Starts a quest once its building is complete.</summary>
public class TriggerQuestOnBuildingComplete : Component
{
    public string questId = "";

    public override void Awake() => WQGameNotifications.BuildingConstructionComplete += HandleBuildingConstructionComplete;

    public override void OnDestroy() => WQGameNotifications.BuildingConstructionComplete -= HandleBuildingConstructionComplete;

    private void HandleBuildingConstructionComplete(string itemId)
    {
        // The event carries only an item id, so the object's own name and state are checked too. A
        // quest that isn't idle is left alone.
        if (Get<WQDataScript>()?.ProtoInstanceName != itemId || Get<MultiStageBuilding>() is not { Complete: true }
            || WQQuestManager.Instance.Alive()?.GetQuest(questId) is not { runtimeState: ProtoQuestState.Idle } quest)
            return;
        FTUEManager.objectThatSpawned = Owner.Name;
        WQQuestManager.Instance!.StartQuest(quest);
    }
}
