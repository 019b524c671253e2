namespace Shopvane;

/// <summary>
/// The world camera: it follows the dragging finger and glides on, zooms along its view, stays within the world, and moves to what
/// is to be shown. Distances are measured along the view, from the camera to the ground.
/// </summary>
[Order(100)]
public partial class WQRtsCameraController : Component, IGestureListener
{
    /// <summary>A drag that begins this close to the screen's edge, as a share of its size, doesn't move the camera.</summary>
    public const float edgeOfScreenOffset = 0.035f;

    /// <summary>After a drag, the camera glides on as far as it went in this many seconds.</summary>
    private const float GlideSeconds = 0.142f;

    private const float LeastZoomStep = 0.85f, MostZoomStep = 1.15f;

    /// <summary>The shape of the window for which the bounds are made.</summary>
    private const float UsualAspect = 16f / 9f;

    /// <summary>A mouse wheel can't zoom as hard in one step as two fingers: several steps count as well if they add up to this.</summary>
    private const float InsistentPush = 0.4f;

    /// <summary>
    /// What follows a zoom within this many seconds is still the same push, and has no further effect: a quick pinch, a swipe over a trackpad, which often
    /// runs on by itself, a held key, or a wheel that is turned without haste.
    /// </summary>
    private const float SamePush = 0.25f;

    public float minOrthographicSize = 40f;
    public float maxOrthographicSize = 140f;
    public float minPerspectiveDistanceTablet = 4300f;
    public float maxPerspectiveDistanceTablet = 9000f;
    public float startPerspectiveDistanceTablet = 4300f;
    public float minPerspectiveDistancePhone = 2400f;
    public float maxPerspectiveDistancePhone = 4300f;
    public float startPerspectiveDistancePhone = 2400f;

    /// <summary>How near the game itself may show things, even if the player can't zoom that far; 0 means the player's limit.</summary>
    public float closeUpDistance;

    /// <summary>On small screens the camera comes as near as this to what was tapped.</summary>
    public float maxInteractibleDistancePhone = 3300f;

    public float cameraFOVatMinDist = 30f;
    public float cameraFOVatMaxDist = 45f;
    public float cameraDeccelerationTime = 0.15f;
    public float smoothZoom = 0.05f;
    public ClampType clampType = ClampType.IsoWorld;

    /// <summary>Bounds for <see cref="ClampType.Manual"/>: "Max" holds at the farthest view, "Min" at the nearest.</summary>
    public CameraBounds boundsMaxTablet = new(1500f, 0f, 1200f, -2400f);
    public CameraBounds boundsMinTablet = new(2300f, -960f, 2700f, -1100f);
    public CameraBounds boundsMaxPhone = new(2200f, -1200f, 2600f, -1300f);
    public CameraBounds boundsMinPhone = new(2300f, -1000f, 3150f, -960f);

    /// <summary>Enabled when the player tries hard to zoom out beyond the farthest view.</summary>
    public WQCameraBeautyMode? _cameraBeautyMode;

    /// <summary>The camera's distance from the ground, updated whenever it isn't zooming.</summary>
    [Runtime] public float cameraDistance;

    [Runtime] public float minPerspectiveDistance, maxPerspectiveDistance;

    private readonly ZoomTweener focusTweener = new();
    private readonly SmoothZoom zoom = new();
    private CameraBounds boundsMax, boundsMin;

    /// <summary>Added to the bounds for new land.</summary>
    private CameraBounds more;

    /// <summary>The way that the camera still glides after a drag.</summary>
    private Vector3 glide;

    private Vector3 glideVelocity, _preFocusPos, start;
    private float _preFocusZoom, _preFocusSpeed = 1f;
    private float angularScale = 1f, pushedOut;

    /// <summary>When the player last zoomed, with all that belongs to the same push.</summary>
    private double lastZoom;

    private DragSpeed dragSpeed;
    private bool isDragging, isDragCancelled, _allowBeautyMode = true;

    private Camera view = null!;

    /// <summary>True when the player begins to drag the camera, false when a drag or pinch ends.</summary>
    public static event Action<bool>? CameraDragEvent;

    public static WQRtsCameraController? Instance { get; private set; }

    private static WQRtsCameraController? OfMainCamera => Camera.Main?.Get<WQRtsCameraController>();

    public static void RaiseCameraDragEvent(bool drag) => CameraDragEvent?.Invoke(drag);

    public override void Awake() => view = Get<Camera>()!;

    public override void Start()
    {
        if (Instance != null)
        {
            Destroy(Owner);
            return;
        }
        Instance = this;
        start = Owner.Position;
        if (WQUIHelper.IsTablet)
        {
            (minPerspectiveDistance, maxPerspectiveDistance) = (minPerspectiveDistanceTablet, maxPerspectiveDistanceTablet);
            cameraDistance = startPerspectiveDistanceTablet;
            (boundsMax, boundsMin) = (boundsMaxTablet, boundsMinTablet);
        }
        else
        {
            (minPerspectiveDistance, maxPerspectiveDistance) = (minPerspectiveDistancePhone, maxPerspectiveDistancePhone);
            cameraDistance = startPerspectiveDistancePhone;
            (boundsMax, boundsMin) = (boundsMaxPhone, boundsMinPhone);
        }
        angularScale = 1f / MathF.Max(1e-4f, MathF.Abs(Owner.Forward.Y));
        if (_cameraBeautyMode != null)
            _cameraBeautyMode.Enabled = false;
    }

    public override void OnDestroy() => WQCameraBeautyMode.OnFinishBeautyMode -= OnFinishBeautyMode;

    public bool HandleGesture(WQGestureEvent gesture)
    {
        if (_cameraBeautyMode != null && _cameraBeautyMode.Enabled)
            return false;
        if (gesture.Phase == GesturePhase.End)
        {
            if (isDragging)
            {
                var speed = dragSpeed.End();
                (glide, glideVelocity) = (speed * GlideSeconds, -speed);
            }
            isDragging = isDragCancelled = false;
            RaiseCameraDragEvent(false);
            return gesture is WQDragEvent;
        }
        if (gesture is WQFingerHoverEvent)
            return false;
        focusTweener.Kill();
        switch (gesture)
        {
            case WQPinchEvent pinch:
                HandlePinch(pinch);
                return true;
            case WQDragEvent drag:
                HandleDrag(drag);
                return true;
            // Whoever closes a window by double click wants the whole way back from it.
            case WQFingerDownEvent when !Pointer.IsLeftOver:
                focusTweener.KillZoom();
                return false;
            default:
                return false;
        }
    }

    public override void LateUpdate()
    {
        if (focusTweener.IsZoom)
        {
            var before = Owner.Position;
            focusTweener.Update();
            if (focusTweener.Clamped)
            {
                UpdatePosition(Vector3.Zero);
                // The place lies at the world's edge: the camera can't come any closer.
                if (focusTweener.IsZoom && Vector3.DistanceSquared(Owner.Position, before) < 1e-6f)
                    focusTweener.End();
            }
        }
        Zoom(zoom.Next(smoothZoom));
        if (glide != Vector3.Zero)
        {
            var before = glide;
            glide = Maths.SmoothDamp(glide, Vector3.Zero, ref glideVelocity, cameraDeccelerationTime, Clock.UnscaledDelta);
            Glide(before - glide);
        }
        if (_cameraBeautyMode == null || !_cameraBeautyMode.Enabled)
            view.fieldOfView = Maths.Lerp(cameraFOVatMinDist, cameraFOVatMaxDist, NormalizedDistance);
    }

    /// <summary>Moves the view, as the arrow keys do.</summary>
    /// <param name="way">The way on the screen, in pixels.</param>
    public void Pan(Vector2 way)
    {
        var middle = new Vector2(Screen.Width, Screen.Height) / 2f;
        Glide(WQTouchManager.GroundPositionFromScreen(middle + way) - WQTouchManager.GroundPositionFromScreen(middle));
    }

    /// <summary>Shakes the view for a second, as when something heavy falls.</summary>
    public void Shake()
    {
        var rest = Owner.Position;
        Owner.Position = rest + new Vector3(45f, 0f, 45f);
        Tween.WorldPosition(Owner, rest, 1f).With(Ease.OutElastic);
    }

    /// <summary>Extends the bounds to where the farm has grown beyond its first plots.</summary>
    public void GrowBounds(CameraBounds growth) => more = growth;

    private void HandleDrag(WQDragEvent drag)
    {
        if (isDragging)
        {
            // The ground under the finger follows the finger.
            var way = WQTouchManager.GroundPositionFromScreen(drag.Position - drag.Delta) - WQTouchManager.GroundPositionFromScreen(drag.Position);
            dragSpeed.Add(way);
            Glide(way);
            return;
        }
        if (isDragCancelled)
            return;
        var (marginX, marginY) = ((int)(Screen.Width * edgeOfScreenOffset), (int)(Screen.Height * edgeOfScreenOffset));
        var p = drag.Position;
        if (p.X <= marginX || p.X >= Screen.Width - marginX || p.Y <= marginY || p.Y >= Screen.Height - marginY)
        {
            isDragCancelled = true;
            return;
        }
        isDragging = true;
        glide = Vector3.Zero;
        dragSpeed.Begin();
        RaiseCameraDragEvent(true);
    }

    private void HandlePinch(WQPinchEvent pinch)
    {
        // With both fingers on one point there is no distance to compare.
        if (pinch.CurrentDistance <= 0f)
            return;
        zoom.Target = Maths.Clamp((pinch.CurrentDistance - pinch.DistanceDelta) / pinch.CurrentDistance, LeastZoomStep, MostZoomStep);
        var now = Clock.UnscaledTime;
        // The look at the horizon only begins when the player can't zoom out any farther; before that, it would interrupt the zoom.
        if (zoom.Target < 1f || GetPerspectiveDistance() < maxPerspectiveDistance * 0.99f)
        {
            (_allowBeautyMode, pushedOut, lastZoom) = (true, 0f, now);
            return;
        }
        if (now - lastZoom < SamePush)
        {
            lastZoom = now;
            return;
        }
        pushedOut += zoom.Target - 1f;
        if (!_allowBeautyMode || _cameraBeautyMode == null || zoom.Target < MostZoomStep && pushedOut < InsistentPush)
            return;
        _allowBeautyMode = false;
        WQCameraBeautyMode.OnFinishBeautyMode += OnFinishBeautyMode;
        _cameraBeautyMode.Enabled = true;
    }

    private void OnFinishBeautyMode()
    {
        WQCameraBeautyMode.OnFinishBeautyMode -= OnFinishBeautyMode;
        if (_cameraBeautyMode != null)
            _cameraBeautyMode.Enabled = false;
    }

    private void Zoom(float growth)
    {
        if (growth == 1f)
        {
            cameraDistance = GetPerspectiveDistance();
        }
        else if (view.orthographic)
        {
            view.size = Maths.Clamp(view.size * growth, minOrthographicSize, maxOrthographicSize);
        }
        else
        {
            var distance = GetPerspectiveDistance();
            UpdatePosition(Owner.Forward * (distance - Maths.Clamp(distance * growth, minPerspectiveDistance, maxPerspectiveDistance)));
        }
    }

    private void UpdatePosition(Vector3 delta) => Owner.Position = Inside(Owner.Position + delta);

    /// <summary>
    /// Moves the camera within its limits. If the game has shown something beyond them, the view doesn't jump back; it just can't go any farther out.
    /// </summary>
    private void Glide(Vector3 delta) => Owner.Position = Inside(Owner.Position + delta, Owner.Position);

    /// <param name="position">Where the camera would go.</param>
    /// <param name="from">Where the camera is: it may stay as far out as this.</param>
    private Vector3 Inside(Vector3 position, Vector3? from = null)
    {
        switch (clampType)
        {
            case ClampType.IsoWorld:
                var ahead = Owner.Forward * GetPerspectiveDistance();
                var (low, high) = (WQObstructionManager.GetWorldMinimumCoordsIso(), WQObstructionManager.GetWorldMaximumCoordsIso());
                return position with
                {
                    X = Within(low.X - ahead.X, high.X - ahead.X, Vector3.UnitX),
                    Z = Within(low.Y - ahead.Z, high.Y - ahead.Z, Vector3.UnitZ),
                };
            case ClampType.Manual:
                var nearness = Maths.InverseLerp(maxPerspectiveDistance, minPerspectiveDistance, GetPerspectiveDistance());
                var bounds = CameraBounds.Lerp(boundsMax, boundsMin, nearness);
                var right = Vector3.Normalize(Owner.Right with { Y = 0f });
                var forward = Vector3.Normalize(Owner.Forward with { Y = 0f });
                // Whoever sees less at the sides can go farther, to the same edge of the land.
                var unseen = MathF.Max(0f, UsualAspect - Screen.Aspect) * MathF.Tan(view.fieldOfView * Maths.DegreesToRadians / 2f) * GetPerspectiveDistance();
                var across = Within(bounds.left + more.left - unseen, bounds.right + more.right + unseen, right);
                var along = Within(bounds.down + more.down, bounds.up + more.up, forward);
                return new Vector3(0f, position.Y, 0f) + right * across + forward * along;
            default:
                return position;
        }

        float Within(float low, float high, Vector3 axis)
        {
            if (from is { } start && Vector3.Dot(start, axis) is var now)
                (low, high) = (MathF.Min(low, now), MathF.Max(high, now));
            return Maths.Clamp(Vector3.Dot(position, axis), low, high);
        }
    }
}
