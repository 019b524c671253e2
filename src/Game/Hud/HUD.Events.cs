namespace Shopvane;

public partial class HUD
{
    /// <summary>Where the display of a timed event stands, over the book.</summary>
    private static readonly Vector3 EventPlace = new(54f, 144f, 0f);

    private EventHUD? _eventHud;

    /// <summary>Adds a part to the group of the HUD that stands at an edge or corner; null when there is no such group.</summary>
    public SceneObject? CreateHudDisplayForResourceName(SceneObject? template, Pivot anchor)
    {
        var group = Owner.GetAllInChildren<Anchor>(includeInactive: true).Find(a => a.side == anchor)?.Owner.GetInChildren<HUDTween>(includeInactive: true);
        if (template == null || group == null)
            return null;
        var display = UIHelper.AddChild(group.Owner, template);
        display.LocalPosition = Vector3.Zero;
        if (display.Get<WQHudResourceDisplay>() is { } counter)
            Get<WQHud>()?.AddHudResourceDisplay(counter);
        return display;
    }

    private void ShowEvent(WQEvent timedEvent)
    {
        RemoveEventHud(timedEvent);
        if (timedEvent.IsCompleteAndCollected())
            return;
        _eventHud = CreateHudDisplayForResourceName(WQAssetManager.Load<SceneObject>(timedEvent.hudPrefab), Pivot.BottomLeft)?.Get<EventHUD>();
        if (_eventHud == null)
            return;
        _eventHud.Owner.LocalPosition = EventPlace;
        _eventHud.Setup(timedEvent);
        _eventHud.ShowEventHud(true);
    }

    private void RemoveEventHud(WQEvent timedEvent)
    {
        if (_eventHud == null)
            return;
        if (_eventHud.Get<WQHudResourceDisplay>() is { } counter)
            Get<WQHud>()?.RemoveHudResourceDisplay(counter);
        DestroyNow(_eventHud.Owner);
        _eventHud = null;
    }
}
