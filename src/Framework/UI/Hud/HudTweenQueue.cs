namespace Shopvane;

/// <summary>Plays the requests to move a HUD strictly one after another, so that it never stops half way.</summary>
public abstract class HudTweenQueue : Component
{
    private readonly List<TweenAction> _actions = [];

    public delegate void HudTweenHander(HUDTweenType t, float duration, Vector2? vector);

    /// <summary>Whether the HUD will be aside once all requests have played.</summary>
    public bool beenTweenOut { get; private set; }

    /// <summary>Plays requests that came while the HUD was away.</summary>
    public override void OnEnable()
    {
        if (_actions.Count > 0)
            StartRoutine(CycleTween());
    }

    public void RaiseTween(HUDTweenType t, float duration, Vector2? vector = null) => AddAction(HUDTweenAction.Tween, t, duration, vector);

    public void RaiseReset(HUDTweenType t, float duration, Vector2? vector = null) => AddAction(HUDTweenAction.Reset, t, duration, vector);

    public void AddAction(HUDTweenAction a, HUDTweenType t, float duration, Vector2? vector)
    {
        beenTweenOut = a == HUDTweenAction.Tween;
        // While the HUD is out of sight, only the last request counts: the moves of a whole day must not be played later.
        if (!Owner.ActiveInHierarchy)
            ClearActions();
        _actions.Add(new TweenAction(a, t, duration, vector));
        if (_actions.Count == 1 && Owner.ActiveInHierarchy)
            StartRoutine(CycleTween());
    }

    public void ClearActions() => _actions.Clear();

    /// <summary>Moves the parts of the HUD.</summary>
    protected abstract void Play(HUDTweenAction a, HUDTweenType t, float duration, Vector2? vector);

    private IEnumerator CycleTween()
    {
        while (_actions.Count > 0)
        {
            var action = _actions[0];
            Play(action.a, action.t, action.duration, action.vector);
            yield return Wait.RealSeconds(action.duration);
            _actions.Remove(action);
        }
    }

    private sealed class TweenAction(HUDTweenAction a, HUDTweenType t, float duration, Vector2? vector)
    {
        public readonly HUDTweenAction a = a;
        public readonly HUDTweenType t = t;
        public readonly float duration = duration;
        public readonly Vector2? vector = vector;
    }
}
