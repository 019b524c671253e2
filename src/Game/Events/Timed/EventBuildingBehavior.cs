namespace Shopvane;

/// <summary>
/// The green where an event's tent stands as long as there is something to do in it. A tap on it leads to the event, or tells about the next one.
/// </summary>
public class EventBuildingBehavior : WQTouchBehavior
{
    /// <summary>How long it takes until the store, to which the card of a past event can lead, is open.</summary>
    private const float StoreSeconds = 0.5f;

    /// <summary>The parent of the tent.</summary>
    public SceneObject EventBuildingContainer;

    private readonly List<SceneObject> buildings = [];
    private WQEvent? activeEvent;

    public override void Awake()
    {
        WQEventManager.OnEventActive += OnEventActive;
        WQEventManager.OnEventEnd += OnEventEnd;
    }

    public override void Start()
    {
        if (WQEventManager.Instance?.GetFirstEvent() is { } running)
            OnEventActive(running);
    }

    public override void OnDestroy()
    {
        WQEventManager.OnEventActive -= OnEventActive;
        WQEventManager.OnEventEnd -= OnEventEnd;
    }

    public override bool OnTap()
    {
        if (!WQEventManager.IsEventFeatureEnabled)
            ShowEventClosedPanel();
        else if (FindOver() is { } over && MotdMainDialog.OpenCustomMotd(MotdCardType.EndOfEvent, over.id) is { } goodbye)
            StartRoutine(GoOn(goodbye));
        else if (activeEvent == null)
            ShowNext();
        else if (WQLevelManager.CurLevel < activeEvent.data.levelUnlock)
            ShowLocked(activeEvent);
        else if (!activeEvent.isEventFtueStarted)
            MotdMainDialog.OpenCustomMotd(MotdCardType.EventIntro, activeEvent.id);
        else
            WQEventManager.Instance?.Open(activeEvent);
        return true;
    }

    /// <summary>An earlier event that the player has joined, but whose closing card the player hasn't seen.</summary>
    private static WQEvent? FindOver() => WQEventManager.Instance?.GetExpiredEventsPreviouslyStarted().Find(static over => over.isEventFtueStarted);

    /// <summary>Leads on to the running event when the card of the past one is closed, unless that has led elsewhere or the player can't join yet.</summary>
    private IEnumerator GoOn(SceneObject goodbye)
    {
        while (goodbye != null)
            yield return null;
        yield return Wait.Seconds(StoreSeconds);
        if (WQLevelManager.CurLevel >= activeEvent?.data.levelUnlock && !Attention.IsCovered)
            OnTap();
    }

    private static void ShowNext()
    {
        if (WQEventManager.Instance?.GetNextEvent() is { } next && ShowEventClosedPanel()?.Get<GenericLockedPanel>() is { } panel)
            panel.LevelLockDescription.Write(VLoc.T2("Dialogs", "Event_Next", "name", next.Title, "time", next.TimeToStart) ?? "");
    }

    private static WQDialog? ShowEventClosedPanel() => GenericLockedPanel.SpawnGenericLockedDialog(
        WQLevelManager.CurLevel, "EventNotAvailable_Title", "", "EventNotAvailable_Description", GenericLockedPanel.IconType.SpecialEvent);

    private static void ShowLocked(WQEvent timedEvent)
    {
        var panel = GenericLockedPanel.SpawnGenericLockedDialog(
            timedEvent.data.levelUnlock, "EventNotAvailable_Title", "EventLocked_LevelRequired", "EventLocked_Description",
            GenericLockedPanel.IconType.SpecialEvent);
        if (panel?.Get<GenericLockedPanel>() is { } locked && WQAssetManager.Load<SceneObject>(timedEvent.data.lockContentPrefab ?? "") is { } content)
            UIHelper.AddChild(locked.IconObjects[(int)GenericLockedPanel.IconType.SpecialEvent], content);
    }

    private void OnEventActive(WQEvent timedEvent)
    {
        if (activeEvent != null || timedEvent.IsCompleteAndCollected())
            return;
        activeEvent = timedEvent;
        Put(timedEvent.buildingPrefabName);
        foreach (var name in timedEvent.GetEventBuildingsNames() ?? [])
            Put(name);
    }

    private void OnEventEnd(WQEvent timedEvent)
    {
        if (timedEvent != activeEvent)
            return;
        foreach (var building in buildings)
            Destroy(building);
        buildings.Clear();
        activeEvent = null;
    }

    private void Put(string name)
    {
        if (name.Length > 0 && WQAssetManager.Load<SceneObject>(name) is { } template)
            buildings.Add(Instantiate(template, EventBuildingContainer));
    }
}
