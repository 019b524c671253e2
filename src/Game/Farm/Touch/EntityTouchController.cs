namespace Shopvane;

/// <summary>Brings a gesture to the world objects under the finger, the nearest first, until one takes it.</summary>
public class EntityTouchController : Component, IGestureListener
{
    /// <summary>How far beside the object the camera looks, so that the object isn't hidden by what the tap opens.</summary>
    private static readonly Vector3 FocusOffset = new(150f, 0f, 150f);

    public TouchInteractionFeedback? touchFeedback;
    public HighlightOnHoverFeedback? hoverFeedback;

    /// <summary>Further layers whose objects can be touched.</summary>
    public string[] interactibleLayers = [];

    private ulong _interactibleMask;

    public static EntityTouchController? Instance => WQEntitiesManager.Instance?.Get<EntityTouchController>();

    /// <summary>The layers of the world that answer touches, with others added.</summary>
    internal static ulong MaskWith(string[] more) => Layer.MaskOf([.. more.Select(static name => (Layer)name), "Entities", "ConstructionSite", "Tree"]);

    public override void Awake() => _interactibleMask = MaskWith(interactibleLayers);

    public bool HandleGesture(WQGestureEvent gesture)
    {
        if (hoverFeedback != null)
            hoverFeedback.PerformEffect(gesture);
        if (gesture is not (WQTapEvent or WQHoldEvent or WQFingerDownEvent or WQFingerUpEvent or WQFingerHoverEvent))
            return false;
        foreach (var hit in InOrder(HitsOf(gesture)))
        {
            if (!HandleGestureOnObject(gesture, hit.Collider.Owner))
                continue;
            if (gesture is WQTapEvent && !WQUIHelper.IsTablet)
                ComeCloser(hit.Collider.Owner);
            return true;
        }
        return false;
    }

    public bool HandleGestureOnObject(WQGestureEvent gesture, SceneObject? target)
    {
        if (target == null || target.Get<WQTouchDelegate>() is not { } touchable || !touchable.OnTouch(gesture))
            return false;
        if (gesture is WQTapEvent && touchFeedback != null)
            touchFeedback.PlayEffect(gesture.Position, target);
        return true;
    }

    public bool GestureHitsAnyObject(WQGestureEvent gesture) => CanHit(gesture) && HitsOf(gesture).Count > 0;

    public bool GestureHitsObject(WQGestureEvent gesture, SceneObject target) =>
        CanHit(gesture) && HitsOf(gesture).Exists(hit => hit.Collider.Owner == target);

    /// <summary>What a finger at this place of the screen means.</summary>
    internal static SceneObject? MeantAt(Vector2 point) =>
        Camera.Main is { } camera && InOrder(Rays.All(camera.ScreenToRay(point), MaskWith([]))) is [var first, ..] ? first.Collider.Owner : null;

    private static bool CanHit(WQGestureEvent gesture) =>
        gesture.Phase != GesturePhase.End && gesture is WQTapEvent or WQHoldEvent or WQFingerDownEvent or WQFingerUpEvent or WQDragEvent;

    private static List<RayHit> InOrder(List<RayHit> hits)
    {
        // Water lies below all that stands in it.
        hits = [.. hits.OrderBy(static hit => hit.Collider.Get<TapSplash>() != null)];
        if (Meant(hits.ConvertAll(static hit => hit.Collider.Owner)) is > 0 and var meant)
            hits.Insert(0, hits[meant]);
        return hits;
    }

    /// <summary>Which of several things at the same spot gets the gesture first; below zero for the nearest.</summary>
    private static int Meant(List<SceneObject> things)
    {
        // A player who follows the arrow means what it points at, whatever stands before that. The signs of new land and bubbles are seen before all else, too.
        if (things.FindIndex(static thing => thing == BouncyArrow.Target) is >= 0 and var shown)
            return shown;
        if (things.FindIndex(static thing => thing.Get<ForSaleSignPost>() != null || thing.GetInParents<Floats>() != null) is >= 0 and var sign)
            return sign;
        // Things that wait for the player come before all that strolls, grazes or grows there, and things that grow before those that only stroll.
        var waiting = things.FindIndex(static thing => !IsStroller(thing) && thing.Get<MillStage>() is not { Tap: false, Interact: false });
        if (waiting >= 0 && IsWork(things[waiting]))
            return waiting;
        if (things.FindIndex(static thing => !IsStroller(thing)) is >= 0 and var first && IsWork(things[first]))
            return first;
        // A chest is small, and what stands in front of it can also be touched beside it.
        if (things.FindIndex(static thing => thing.Get<TreasureChestController>() is { CanBeOpened: true }) is >= 0 and var chest)
            return chest;
        // Whoever only waves doesn't keep the player from a house or a letterbox either.
        return things.FindIndex(static thing => !OnlyWaves(thing)) is >= 0 and var behind && DoesSomething(things[behind]) ? behind : -1;
    }

    /// <summary>What grows, is in the way or can be picked up.</summary>
    private static bool IsWork(SceneObject thing) =>
        thing.Get<MillStage>() != null || thing.Get<MoneyTreeScript>() != null || thing.Get<RemovableObstacle>() != null
        || thing.Get<TreasureChestController>() != null || thing.Get<ConstructionGiftBox>() != null;

    private static bool OnlyWaves(SceneObject thing) => thing.Get<FigureTapReaction>() is { says: "" } && !DoesSomething(thing);

    private static bool DoesSomething(SceneObject thing) =>
        thing.Get<WQTouchDelegate>()?.TouchBehaviors.Exists(static reaction => reaction is not (null or EmptyTouchBehavior or HoldToEdit or TapSplash)) == true;

    private static bool IsStroller(SceneObject thing) =>
        (thing.Get<Figure>() != null || thing.Get<FigureTapReaction>() != null) && thing.Get<MillStage>() == null;

    private List<RayHit> HitsOf(WQGestureEvent gesture) =>
        Camera.Main is { } camera ? Rays.All(camera.ScreenToRay(gesture.Position), _interactibleMask) : [];

    /// <summary>On small screens the camera comes near enough to see what was tapped.</summary>
    private static void ComeCloser(SceneObject tapped)
    {
        var camera = WQRtsCameraController.Instance;
        if (camera != null && camera.GetPerspectiveDistance() > camera.maxInteractibleDistancePhone + 2f)
            camera.FocusAtLocation(
                tapped.Position + FocusOffset, camera.maxInteractibleDistancePhone, 2.5f, interruptCurrentTween: false, null, clamped: false);
    }
}
