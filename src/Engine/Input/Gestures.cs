using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Turns what the pointer does into gestures for the world. The wheel is a pinch of two synthetic fingers.</summary>
public static class Gestures
{
    private const float PinchGap = 200f;

    /// <summary>The logarithm of how many times as far apart a turn of the wheel moves the fingers.</summary>
    private const float WheelStep = 0.12f;

    /// <summary>Seconds that a finger rests until it is a long press.</summary>
    private const float LongPress = 0.5f;

    private static Vector2 start;
    private static double downSince;
    private static bool isDown, isDragging, wasLong, canTap;
    private static SceneObject? startedOn;

    /// <summary>How far the wheel turned since the last frame. Some wheels and trackpads report many small parts of a turn.</summary>
    private static float turned;

    /// <summary>The logarithm of how many times as far apart two fingers are as in the last frame.</summary>
    private static float spread;

    /// <summary>What lies under the mouse or between the fingers.</summary>
    private static SceneObject? pinched;

    public static event Action<Gesture>? Happened;

    /// <summary>Lets a drag that began on the interface go on in the world, as the finger has drawn something out there.</summary>
    public static void GoOnInWorld() => startedOn = null;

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
        else if (!Pointer.IsStill)
        {
            isDragging = true;
            Raise(new Gesture(GestureKind.DragBegin, Pointer.Position, start, Pointer.Position - start, Widget: startedOn));
        }
    }

    internal static void Up(SceneObject? under)
    {
        var isTap = !isDragging && !wasLong && canTap;
        Lift(under);
        if (isTap)
            Raise(new Gesture(GestureKind.Tap, Pointer.Position, start, Widget: startedOn));
    }

    internal static void Cancel() => Lift(startedOn);

    internal static void Wheel(float turns, SceneObject? under) => (turned, pinched) = (turned + turns, under);

    internal static void Pinch(float times, SceneObject? under) => (spread, pinched) = (spread + MathF.Log(times), under);

    internal static void Step()
    {
        if (isDown && !isDragging && !wasLong && Clock.UnscaledTime - downSince >= LongPress)
        {
            wasLong = true;
            Raise(new Gesture(GestureKind.LongPress, Pointer.Position, start, Widget: startedOn));
        }
        if (!isDown)
            Raise(new Gesture(GestureKind.Hover, Pointer.Position, Pointer.Position, Widget: Pointer.Hovered));
        if (turned != 0f || spread != 0f)
            RaisePinch(PinchGap * MathF.Exp(spread + WheelStep * Math.Clamp(turned, -1f, 1f)));
        (turned, spread, pinched) = (0f, 0f, null);
    }

    /// <param name="gap">The distance of the fingers now.</param>
    private static void RaisePinch(float gap)
    {
        var at = Pointer.Position;
        Raise(new Gesture(GestureKind.PinchBegin, at, at, Gap: PinchGap, Widget: pinched));
        Raise(new Gesture(GestureKind.Pinch, at, at, Gap: gap, GapDelta: gap - PinchGap, Widget: pinched));
        Raise(new Gesture(GestureKind.PinchEnd, at, at, Gap: gap, Widget: pinched));
    }

    private static void Lift(SceneObject? under)
    {
        isDown = false;
        Raise(new Gesture(GestureKind.FingerUp, Pointer.Position, start, Widget: under));
        if (isDragging)
            Raise(new Gesture(GestureKind.DragEnd, Pointer.Position, start, Widget: startedOn));
        isDragging = false;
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
