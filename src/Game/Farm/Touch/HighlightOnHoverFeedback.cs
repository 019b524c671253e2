namespace Shopvane;

/// <summary>Tints the world object under the pointer.</summary>
public class HighlightOnHoverFeedback : Component
{
    public string[] interactibleLayers = [];

    private SceneObject? _highlightedObject;
    private ulong _interactibleMask;

    public override void Awake()
    {
        _interactibleMask = EntityTouchController.MaskWith(interactibleLayers);
        HoldToEdit.OnStartEdit += Untint;
    }

    public override void OnDestroy() => HoldToEdit.OnStartEdit -= Untint;

    public void PerformEffect(WQGestureEvent? gesture)
    {
        switch (gesture)
        {
            case WQDragEvent:
                Highlight(null);
                break;
            case WQFingerHoverEvent { Hovered: var hovered }:
                Highlight(hovered != null && (hovered.Layer.Mask & _interactibleMask) != 0 ? hovered : null);
                break;
        }
    }

    /// <summary>Ends the tint when the player picks something up, so that it shows its own colours.</summary>
    private void Untint(HoldToEdit edited) => Highlight(null);

    private void Highlight(SceneObject? target)
    {
        if (target == _highlightedObject)
            return;
        if (_highlightedObject != null)
            _highlightedObject.Get<EventComponent>()?.FireEvent(TouchEvent.CreateEvent(TouchEvent.TINT_END_EVENT, 0));
        _highlightedObject = target;
        if (target != null)
            target.Get<EventComponent>()?.FireEvent(TouchEvent.CreateEvent(TouchEvent.TINT_BEGIN_EVENT, 1));
    }
}
