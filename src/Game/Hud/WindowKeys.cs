namespace Shopvane;

/// <summary>The keys that belong to no button: Space and Enter press the window itself or its most important button, and others move the view.</summary>
public class WindowKeys : Component
{
    private const float ViewUnitsPerSecond = 700f;

    private const float ZoomSeconds = 0.12f;

    /// <summary>For so many seconds after a press, another one is meant for what was there before it.</summary>
    private const double DoublePress = 0.5;

    private double pressedAt = double.NegativeInfinity;
    private float untilZoom;

    public override void Update()
    {
        if (TextField.Focused != null || CloudTransition.flag)
            return;
        if (WQUIManager.Instance?.TopWindow is { } window)
        {
            if ((Keys.WentDown(Key.Space) || Keys.WentDown(Key.Enter)) && (window.Owner.Get<Button>() ?? GreenButton(window)) is { } wanted)
                Press(wanted);
            return;
        }
        // A lesson keeps the view where it needs it.
        if (Lessons.IsFTUEActive() || Fold.Current != null)
            return;
        MoveView();
        Zoom();
    }

    private void Press(Button wanted)
    {
        if (wanted.Since >= pressedAt && Clock.RealTime - pressedAt < DoublePress)
            return;
        pressedAt = Clock.RealTime;
        Pointer.Tap(wanted.Owner);
    }

    /// <summary>The widest green button of a window; null when several are equally wide.</summary>
    private static Button? GreenButton(WQDialog window)
    {
        var green = window.Owner.GetAllInChildren<Button>().FindAll(static button => button.IsUsable && IsGreen(button));
        var widest = green.GroupBy(static button => button.Owner.Find("Picture")!.LocalScale.X).MaxBy(static alike => alike.Key);
        return widest?.ToArray() is [var only] ? only : null;

        static bool IsGreen(Button button) => button.Owner.Find("Picture")?.Get<Sprite>() is { SpriteName: "button-green" };
    }

    private static void MoveView()
    {
        var keys = new Vector2(Held(Key.Right, Key.D) - Held(Key.Left, Key.A), Held(Key.Up, Key.W) - Held(Key.Down, Key.S));
        var way = keys * ViewUnitsPerSecond * Clock.UnscaledDelta;
        if (way == Vector2.Zero)
            return;
        if (MarketHud.Instance is { Owner.ActiveInHierarchy: true })
            (MarketHud.isVisitMode ? MarketHud.Instance.friend_Market : MarketHud.Instance.cur_Market).Alive()?.Bg.Alive()?.Pan(way);
        else
            WQRtsCameraController.Instance.Alive()?.Pan(way * Screen.PixelsPerUnit);

        static float Held(Key arrow, Key letter) => Keys.IsDown(arrow) || Keys.IsDown(letter) ? 1f : 0f;
    }

    /// <summary>Zooms as the mouse wheel does, again and again while a key is held.</summary>
    private void Zoom()
    {
        var turns = (Keys.IsDown(Key.Plus) ? 1f : 0f) - (Keys.IsDown(Key.Minus) ? 1f : 0f);
        if (turns == 0f)
            untilZoom = 0f;
        if (turns == 0f || (untilZoom -= Clock.UnscaledDelta) > 0f)
            return;
        untilZoom += ZoomSeconds;
        InputQueue.Add(new InputEvent(InputKind.Wheel, new Vector2(Screen.Width, Screen.Height) / 2f, Delta: turns));
    }
}
