namespace Shopvane;

/// <summary>Lets the player pick an object up: it is held for a moment, while a meter over it fills, and then follows the finger.</summary>
public class HoldToEdit : WQTouchBehavior
{
    public const float HoldSeconds = 0.9f;

    /// <summary>A finger that has held the object this long doesn't mean a tap.</summary>
    private const float MeantSeconds = HoldSeconds * 0.75f;

    public SceneObject? HoldMeterPrefab;

    public bool SellEnabled = true;

    private SceneObject? _holdMeter;
    private bool _holdActive;
    private float _timer;

    public static event Action<HoldToEdit>? OnStartHold, OnCancelHold, OnStartEdit;

    /// <summary>What is moved: for a construction site the building, which takes the site along.</summary>
    public SceneObject Subject => Get<MultiStageConstructionSite>()?.Building ?? Owner;

    /// <summary>Whether the object can be sold. What the store doesn't sell, it doesn't take back.</summary>
    public bool CanBeSold => SellEnabled && Get<WQDataScript>()?.Data is IProtoMarketItem { showInMarket: true };

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (WQGameManager.VisitMode)
            return false;
        switch (gesture)
        {
            case WQHoldEvent:
                StartHold();
                return true;
            case WQFingerUpEvent:
                EndHold();
                return true;
            case { Phase: GesturePhase.End }:
                if (_holdActive && _timer >= MeantSeconds)
                    return true;
                CancelHold();
                return false;
            default:
                return false;
        }
    }

    public override void Update()
    {
        if (!_holdActive)
            return;
        _timer += Clock.Delta;
        if (_timer < HoldSeconds)
            return;
        EndHold();
        if (WQGameStateManager.Instance?.CurrentState is PlayState)
            StartEdit();
    }

    public override void OnDisable() => EndHold();

    public void StartEdit()
    {
        if (EditState.Instance == null || EntityPlacementController.Instance is not { } placement)
            return;
        WQGameStateManager.Instance!.PushGameState(EditState.Instance);
        placement.SelectEntity(Subject, CanBeSold);
        OnStartEdit?.Invoke(this);
    }

    private void StartHold()
    {
        EndHold();
        _holdActive = true;
        WQTouchManager.Gesture += WatchFinger;
        ShowMeter();
        OnStartHold?.Invoke(this);
    }

    /// <summary>Ends the hold when the finger looks around or zooms, or was lifted beside the object.</summary>
    private void WatchFinger(WQGestureEvent gesture)
    {
        if (gesture is WQDragEvent or WQPinchEvent)
            CancelHold();
        else if (gesture is WQFingerUpEvent)
            EndHold();
    }

    private void CancelHold()
    {
        if (!_holdActive)
            return;
        EndHold();
        OnCancelHold?.Invoke(this);
    }

    private void EndHold()
    {
        WQTouchManager.Gesture -= WatchFinger;
        (_holdActive, _timer) = (false, 0f);
        _holdMeter.Show(false);
    }

    private void ShowMeter()
    {
        if (HoldMeterPrefab == null || WQUIManager.Instance is not { } ui)
            return;
        if (_holdMeter == null)
        {
            _holdMeter = ui.CreateUIElement(HoldMeterPrefab);
            _holdMeter.Get<WQUIFollowTarget>()!.Target = Owner;
        }
        _holdMeter.Active = true;
        _holdMeter.GetInChildren<Animation>()?.Play();
    }
}
