namespace Shopvane;

/// <summary>The market's ground: the player drags it to look around, and it glides on for a while.</summary>
public class MarketDragBg : Component
{
    /// <summary>The ground glides on as far as the finger went in this many seconds, at first quickly and then slower.</summary>
    private const float GlideSeconds = 0.024f;

    private const float Damping = 9f;
    private const float HallInView = 400f, HomeSeconds = 0.5f;

    private float left, right, up, down;
    private Vector3 momentum, home;
    private DragSpeed speed;

    /// <summary>The whole market, which moves with the finger.</summary>
    public SceneObject target;

    /// <summary>How far the market may move in each direction, at the widest and at the closest view.</summary>
    public Vector2 leftBorder = new(-130f, -130f);

    public Vector2 rightBorder = new(130f, 130f);
    public Vector2 upBorder = new(130f, 130f);
    public Vector2 downBorder = new(-130f, -130f);

    /// <summary>The ground of the player's own market.</summary>
    public static MarketDragBg? instance { get; private set; }

    /// <summary>Whether the hall is out of view, as when the player looks at the street.</summary>
    public bool IsAway => Vector3.Distance(target.LocalPosition, home) > HallInView * (WQUIManager.Instance?.HudCamera?.size ?? 1f);

    public override void Start()
    {
        if (!MarketHud.isVisitMode)
            instance = this;
        SuperMarket.CameraPinchEvent += Fit;
        ComputeBorder(WQUIManager.Instance?.HudCamera?.size ?? 2f, SuperMarket.LeastCameraSize, SuperMarket.LargestCameraSize);
        LocatePanel();
        home = target.LocalPosition;
    }

    /// <summary>Moves the market back to where the hall fills the window.</summary>
    public void GoHome() => MarketSpringBg.Get(this)!.GoTo(home, HomeSeconds);

    public override void OnDestroy() => SuperMarket.CameraPinchEvent -= Fit;

    public void ComputeBorder(float size, float min, float max)
    {
        var closeness = 1f - (size - min) / (max - min);
        left = At(leftBorder);
        right = At(rightBorder);
        up = At(upBorder);
        down = At(downBorder);

        float At(Vector2 border) => border.X + (border.Y - border.X) * closeness;
    }

    public void LocatePanel()
    {
        var place = target.LocalPosition;
        target.LocalPosition = place with { X = Maths.Clamp(place.X, left, right), Y = Maths.Clamp(place.Y, down, up) };
    }

    /// <summary>Moves the view, for the arrow keys.</summary>
    /// <param name="way">In UI units.</param>
    public void Pan(Vector2 way)
    {
        target.LocalPosition -= new Vector3(way, 0f) * (WQUIManager.Instance?.HudCamera?.size ?? 1f);
        LocatePanel();
    }

    /// <summary>A tap on the empty ground closes open menus.</summary>
    [Callable]
    public static void OnClick() => MarketNotifications.RaiseClickNewOperation();

    /// <summary>Follows a finger that came down anywhere in the market, also on a shelf or a customer.</summary>
    public void Drag(WQDragEvent drag)
    {
        if (drag.Phase == GesturePhase.End)
        {
            momentum = speed.End() * GlideSeconds;
            return;
        }
        if (drag.Phase == GesturePhase.Begin)
            speed.Begin();
        Pointer.TakeDrag();
        var move = new Vector3(drag.Delta / Screen.PixelsPerUnit, 0f) * (WQUIManager.Instance?.HudCamera?.size ?? 1f);
        speed.Add(move);
        target.LocalPosition += move;
        LocatePanel();
    }

    public override void LateUpdate()
    {
        // Any new touch stops the glide.
        if (Pointer.WentDown)
            momentum = Vector3.Zero;
        if (momentum.LengthSquared() < 0.01f)
            return;
        var keep = MathF.Exp(-Damping * Clock.UnscaledDelta);
        target.LocalPosition += momentum * (1f - keep);
        momentum *= keep;
        LocatePanel();
    }

    /// <summary>Keeps a wider view from showing what lies behind the village.</summary>
    private void Fit(float size, float min, float max)
    {
        ComputeBorder(size, min, max);
        LocatePanel();
    }
}
