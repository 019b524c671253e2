using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Turns what the pointer does into gestures for the world. The wheel is a pinch of two synthetic fingers.</summary>
public static class Gestures
{
    private const float WheelGap = 200f;
    private const float WheelStep = 24f;

    /// <summary>Seconds that a finger rests until it is a long press.</summary>
    private const float LongPress = 0.5f;

    private static Vector2 start;
    private static double downSince;
    private static bool isDown, isDragging, wasLong, canTap;
    private static SceneObject? startedOn;

    public static event Action<Gesture>? Happened;

    /// <param name="under">What the finger came down on.</param>
    /// <param name="isMeant">Whether the press can become a tap or only a drag.</param>
    internal static void Down(SceneObject? under, bool isMeant)
    {
        isDown = true;
        isDragging = false;
        wasLong = false;
        canTap = isMeant;
        (start, downSince, startedOn) = (Pointer.Position, Clock.UnscaledTime, under);
        Raise(new Gesture(GestureKind.FingerDown, start, start, Widget: under));
    }

    /// <param name="way">Since the last move, in pixels.</param>
    internal static void Move(Vector2 way)
    {
        if (isDragging)
        {
            Raise(new Gesture(GestureKind.Drag, Pointer.Position, start, way, Widget: startedOn));
        }
        else if (Pointer.Travelled >= Pointer.TapRoom)
        {
            isDragging = true;
            Raise(new Gesture(GestureKind.DragBegin, Pointer.Position, start, Pointer.Position - start, Widget: startedOn));
        }
    }

    internal static void Up(SceneObject? under)
    {
        isDown = false;
        Raise(new Gesture(GestureKind.FingerUp, Pointer.Position, start, Widget: under));
        if (isDragging)
            Raise(new Gesture(GestureKind.DragEnd, Pointer.Position, start, Widget: startedOn));
        else if (!wasLong && canTap)
            Raise(new Gesture(GestureKind.Tap, Pointer.Position, start, Widget: startedOn));
        isDragging = false;
    }

    internal static void Cancel()
    {
        if (isDragging)
            Raise(new Gesture(GestureKind.DragEnd, Pointer.Position, start, Widget: startedOn));
        isDown = isDragging = false;
    }

    internal static void Wheel(float turns, SceneObject? under)
    {
        if (turns == 0f)
            return;
        // A quick push may arrive as many turns at once. Even then, the two fingers mustn't meet, as no distance could be compared with none.
        var (at, change) = (Pointer.Position, MathF.Max(turns * WheelStep, -WheelGap / 2f));
        Raise(new Gesture(GestureKind.PinchBegin, at, at, Gap: WheelGap, Widget: under));
        Raise(new Gesture(GestureKind.Pinch, at, at, Gap: WheelGap + change, GapDelta: change, Widget: under));
        Raise(new Gesture(GestureKind.PinchEnd, at, at, Gap: WheelGap + change, Widget: under));
    }

    internal static void Step()
    {
        if (isDown && !isDragging && !wasLong && Clock.UnscaledTime - downSince >= LongPress)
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
