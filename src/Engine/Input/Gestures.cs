using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Turns what the pointer does into gestures for the world. The wheel is a pinch of two synthetic fingers.</summary>
public static class Gestures
{
    private const float WheelGap = 200f;
    private const float WheelStep = 24f;

    /// <summary>Seconds that a finger rests until it is a long press.</summary>
    private static readonly PerRun<float> LongPress = new(() => 0.5f);

    private static Vector2 start;
    private static double downSince;
    private static bool isDown, isDragging, wasLong;
    private static SceneObject? startedOn;

    public static event Action<Gesture>? Happened;

    public static float LongPressSeconds
    {
        get => LongPress.Value;
        set => LongPress.Value = value;
    }

    internal static void Down(Vector2 position, SceneObject? under)
    {
        (isDown, isDragging, wasLong) = (true, false, false);
        (start, downSince, startedOn) = (position, Clock.UnscaledTime, under);
        Raise(new Gesture(GestureKind.FingerDown, position, position, Widget: under));
    }

    internal static void Move(Vector2 position, Vector2 uiDelta)
    {
        var delta = uiDelta * Screen.PixelsPerUnit;
        if (!isDragging && Pointer.Travelled >= Pointer.TapRoom)
        {
            isDragging = true;
            Raise(new Gesture(GestureKind.DragBegin, position, start, position - start, Widget: startedOn));
        }
        else if (isDragging)
        {
            Raise(new Gesture(GestureKind.Drag, position, start, delta, Widget: startedOn));
        }
    }

    internal static void Up(Vector2 position, SceneObject? under)
    {
        isDown = false;
        Raise(new Gesture(GestureKind.FingerUp, position, start, Widget: under));
        if (isDragging)
            Raise(new Gesture(GestureKind.DragEnd, position, start, Widget: startedOn));
        else if (!wasLong)
            Raise(new Gesture(GestureKind.Tap, position, start, Widget: startedOn));
        isDragging = false;
    }

    internal static void Cancel()
    {
        if (isDragging)
            Raise(new Gesture(GestureKind.DragEnd, Pointer.Position, start, Widget: startedOn));
        isDown = isDragging = false;
    }

    internal static void Wheel(Vector2 position, float turns, SceneObject? under)
    {
        if (turns == 0f)
            return;
        var change = turns * WheelStep;
        Raise(new Gesture(GestureKind.PinchBegin, position, position, Gap: WheelGap, Widget: under));
        Raise(new Gesture(GestureKind.Pinch, position, position, Gap: WheelGap + change, GapDelta: change, Widget: under));
        Raise(new Gesture(GestureKind.PinchEnd, position, position, Gap: WheelGap + change, Widget: under));
    }

    internal static void Step()
    {
        if (isDown && !isDragging && !wasLong && Clock.UnscaledTime - downSince >= LongPressSeconds)
        {
            wasLong = true;
            Raise(new Gesture(GestureKind.LongPress, Pointer.Position, start, Widget: startedOn));
        }
        if (!isDown)
            Raise(new Gesture(GestureKind.Hover, Pointer.Position, Pointer.Position, Widget: Pointer.Hovered));
    }

    private static void Raise(Gesture gesture)
    {
        try
        {
            Happened?.Invoke(gesture);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"A listener of {gesture.Kind}");
        }
    }
}
