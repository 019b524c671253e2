namespace Shopvane;

/// <summary>Shows the player where a task can be done.</summary>
public partial class QuestStatusDialogCell
{
    /// <summary>What the last help pointed at; it outlives the dialog.</summary>
    private static SceneObject? target;

    [Callable]
    public void OnHelp()
    {
        switch (Task.type)
        {
            case QuestTaskType.MarketBuy:
                OpenStore((Task.param ?? "").Split(',')[0]);
                break;
            case QuestTaskType.BuildingConstructionComplete:
                OpenStore((Task.param ?? "").Replace("_Group", "_01"));
                break;
            case QuestTaskType.MillStartedEvent or QuestTaskType.MillCompletedEvent when FindOnFarm((Task.param ?? "").Replace("_loot", "")) is { } producer:
                PointAt(producer);
                break;
            default:
                ShowHint();
                break;
        }
        Task.DoShortcut();
    }

    /// <summary>The arrow on the last target, until another dialog opens or closes.</summary>
    public static void ShowArrow()
    {
        BouncyArrow.AttachArrow(target, ArrowDirection.Down, 0f, 0f, ArrowType.Arrow);
        WQEngineNotifications.UIFrozen += HideArrow;
    }

    public static void HideArrow(bool frozen)
    {
        BouncyArrow.DetachArrow(target);
        WQEngineNotifications.UIFrozen -= HideArrow;
    }

    private static void OpenStore(string itemId)
    {
        WQUIManager.Instance?.CloseAllDialogs(false);
        Market.OpenDialog(itemId);
    }

    private static SceneObject? FindOnFarm(string id) => WQEntitiesManager.GetWorldEntitiesByProtoId(id).FirstOrDefault();

    private static void PointAt(SceneObject found)
    {
        target = found;
        WQUIManager.Instance?.CloseAllDialogs(false);
        WQRtsCameraController.FocusCameraAt(found.Position, null);
        // The dialogs that go now would take the arrow with them.
        Routines.Run(WQUIManager.Instance!.Owner, PointWhenFree());
    }

    private static IEnumerator PointWhenFree()
    {
        while (WQUIManager.Instance?.AnyOpenDialogs() == true)
            yield return null;
        yield return null;
        ShowArrow();
    }
}
