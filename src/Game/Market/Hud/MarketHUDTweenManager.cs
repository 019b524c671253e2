namespace Shopvane;

/// <summary>Plays the requests to move the market's HUD aside or back, one after another.</summary>
public class MarketHUDTweenManager : Component
{
    private readonly Queue<TweenAction> _actions = [];

    public static MarketHUDTweenManager? Instance { get; private set; }

    /// <summary>Whether the HUD will be aside once all requests have played.</summary>
    public bool beenTweenOut { get; private set; }

    /// <summary>The group, whether it moves out, and how long that takes.</summary>
    public static event Action<HUDTweenType, bool, float, Vector2?>? Moves;

    public override void Attached() => Instance = this;

    /// <summary>What was asked for while the HUD was away is played when it is back.</summary>
    public override void OnEnable()
    {
        if (_actions.Count > 0)
            StartRoutine(CycleTween());
    }

    public override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    public void AddAction(HUDTweenType type, bool isOut, float duration, Vector2? vector)
    {
        beenTweenOut = isOut;
        // Out of sight only the end counts: a day on the farm must not be played again.
        if (!Owner.ActiveInHierarchy)
            _actions.Clear();
        _actions.Enqueue(new TweenAction(type, isOut, duration, vector));
        if (_actions.Count == 1 && Owner.ActiveInHierarchy)
            StartRoutine(CycleTween());
    }

    private IEnumerator CycleTween()
    {
        while (_actions.Count > 0)
        {
            var action = _actions.Peek();
            Moves?.Invoke(action.Type, action.IsOut, action.Duration, action.Vector);
            yield return Wait.RealSeconds(action.Duration);
            _actions.Dequeue();
        }
    }

    private readonly record struct TweenAction(HUDTweenType Type, bool IsOut, float Duration, Vector2? Vector);
}
