/*
 * Queues HUD moves and announces them one at a time through the static events Tween and Reset,
 * whose subscribers do the moving. RaiseTween and RaiseReset both end in AddAction, which starts
 * the Play coroutine when the queue was empty. Play raises the event for the head, waits out its
 * duration and only then goes on to the next.
 */
namespace Shopvane;

/// <summary>Plays the requests to move the HUD strictly one after another, so that it never stops half way.</summary>
public class HUDTweenManager : Component
{
    private readonly List<TweenAction> _actions = [];

    public delegate void HudTweenHander(HUDTweenType t, float duration, Vector2? vector);

    public static event HudTweenHander? Reset;

    public static event HudTweenHander? Tween;

    public static HUDTweenManager? Instance { get; private set; }

    public override void Attached()
    {
        // The exact type is compared, so an instance of a derived class does not become Instance.
        if (GetType() == typeof(HUDTweenManager))
            Instance = this;
    }

    public override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    public void RaiseTween(HUDTweenType t, float duration, Vector2? vector = null) => AddAction(HUDTweenAction.Tween, t, duration, vector);

    public void RaiseReset(HUDTweenType t, float duration, Vector2? vector = null) => AddAction(HUDTweenAction.Reset, t, duration, vector);

    public void AddAction(HUDTweenAction a, HUDTweenType t, float duration, Vector2? vector)
    {
        _actions.Add(new TweenAction(a, duration, t, vector));
        if (_actions.Count == 1)
            StartRoutine(Play());
    }

    public void ClearActions() => _actions.Clear();

    private IEnumerator Play()
    {
        while (_actions.Count > 0)
        {
            var action = _actions[0];
            (action.a == HUDTweenAction.Reset ? Reset : Tween)?.Invoke(action.t, action.duration, action.vector);
            yield return Wait.RealSeconds(action.duration);
            // Removed only after the wait: while it is still listed, a new request brings the
            // count to 2 or more, and AddAction starts no second loop.
            _actions.Remove(action);
        }
    }

    private sealed class TweenAction(HUDTweenAction a, float duration, HUDTweenType t, Vector2? vector)
    {
        public readonly HUDTweenAction a = a;
        public readonly float duration = duration;
        public readonly HUDTweenType t = t;
        public readonly Vector2? vector = vector;
    }
}
