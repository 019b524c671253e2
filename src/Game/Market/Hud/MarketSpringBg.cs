namespace Shopvane;

/// <summary>Moves the market so that something comes to the middle of the screen, even while the game is paused.</summary>
[Order(-1)]
public class MarketSpringBg : Component
{
    /// <summary>The tutorial's name for whichever star is in the market.</summary>
    private const string StarName = "Jiaoxue_Girl";

    /// <summary>The strip along the window's edges in which something doesn't count as in view, as a share of the window.</summary>
    private const float Edge = 0.1f;

    private MarketDragBg ground = null!;
    private SceneObject? goal;
    private Vector3? view;
    private bool isLocked;
    private Vector3 start, velocity;
    private float passed, seconds;
    private Action? done;
    private (float From, float To)? zoom;

    /// <summary>The component that moves this market; it is added when first needed.</summary>
    public static MarketSpringBg? Get(MarketDragBg? ground) => ground == null ? null : ground.Owner.GetOrAdd<MarketSpringBg>();

    /// <summary>Whether a place in the market is in view, and not just at the window's edge.</summary>
    public static bool IsInView(Vector3 place, Layer layer) =>
        Camera.Showing(layer)?.WorldToViewport(place) is { X: > Edge and < 1f - Edge, Y: > Edge and < 1f - Edge };

    public override void Awake() => ground = Get<MarketDragBg>()!;

    /// <param name="lockTarget">Follows the object until the next call.</param>
    /// <param name="zoom">The size of the view at the beginning and at the end of the movement.</param>
    public void DoAction(SceneObject? targetObj, float seconds, bool lockTarget = false, Action? callback = null, (float From, float To)? zoom = null)
    {
        if (targetObj == null)
            return;
        Arrive();
        goal = targetObj;
        view = null;
        this.seconds = seconds;
        isLocked = lockTarget;
        done = callback;
        this.zoom = zoom;
        (start, passed, velocity) = (ground.target.LocalPosition, 0f, Vector3.Zero);
    }

    /// <summary>Moves the market back to where it was at another time.</summary>
    public void GoTo(Vector3 view, float seconds)
    {
        DoAction(ground.target, seconds);
        this.view = view;
    }

    /// <summary>Moves the market only as far as something needs to be in view, so that the player still knows the picture.</summary>
    public void BringIntoView(SceneObject place, float seconds)
    {
        if (Camera.Showing(place.Layer) is not { } camera)
            return;
        var seen = camera.WorldToViewport(place.Get<Collider>().Alive()?.WorldBounds.Center ?? place.Position);
        var wanted = new Vector3(Math.Clamp(seen.X, Edge, 1f - Edge), Math.Clamp(seen.Y, Edge, 1f - Edge), seen.Z);
        var root = ground.target;
        if (wanted != seen)
            GoTo(root.Parent!.ToLocal(root.Position + camera.ViewportToWorld(wanted) - camera.ViewportToWorld(seen)), seconds);
    }

    /// <param name="target">An object's name; empty stops the movement.</param>
    public void DoAction(string target, float seconds, bool lockTarget)
    {
        if (target.Length == 0)
            Arrive();
        else
            DoAction(Find(target), seconds, lockTarget);
    }

    public override void LateUpdate()
    {
        if (goal == null)
            return;
        var root = ground.target;
        var place = root.ToLocal(goal.Position);
        var centred = view ?? new Vector3(-place.X * root.LocalScale.X, -place.Y * root.LocalScale.Y, root.LocalPosition.Z);
        if (isLocked)
        {
            root.LocalPosition = Maths.SmoothDamp(root.LocalPosition, centred, ref velocity, seconds, Clock.Delta);
            ground.LocatePanel();
            return;
        }
        passed += Clock.UnscaledDelta;
        var share = seconds > 0f ? passed / seconds : 1f;
        if (zoom is { } way && WQUIManager.Instance?.HudCamera is { } camera)
        {
            camera.size = Maths.Lerp(way.From, way.To, share);
            ground.ComputeBorder(camera.size, SuperMarket.LeastCameraSize, SuperMarket.LargestCameraSize);
        }
        root.LocalPosition = Maths.Lerp(start, centred, share);
        ground.LocatePanel();
        if (share < 1f)
            return;
        Arrive();
    }

    private static SceneObject? Find(string target) =>
        target == StarName && MarketStarNpcBuyer.instance != null ? MarketStarNpcBuyer.instance.Owner : SceneObject.FindActive(target);

    /// <summary>Ends the movement. The callback also runs when the movement was cut short, as somebody may be waiting for it.</summary>
    private void Arrive()
    {
        var waiting = done;
        (goal, done) = (null, null);
        waiting?.Invoke();
    }
}
