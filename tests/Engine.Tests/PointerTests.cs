/*
 * Feeds raw input into InputQueue and checks the gestures that come out. The constructor builds a
 * screen with one button in its middle and collects each gesture in seen; a test reports input,
 * steps a frame and then reads that list. Positions are given as distances from the middle of the
 * screen, so 0 lies on the button.
 */
using System.Numerics;

namespace Shopvane.Tests;

/// <summary>Mice, trackpads and touch screens each report in their own way.</summary>
public sealed class PointerTests : EngineTest
{
    private readonly List<Gesture> seen = [];
    private readonly SceneObject button;

    public PointerTests()
    {
        Screen.SetSize(1280, 720);
        var root = new SceneObject("UIRoot") { Layer = "UI" };
        root.Add<UIRoot>();
        new SceneObject("Camera", root).Add<Camera>().bothSides = true;
        button = new SceneObject("Button", root);
        button.Add<BoxCollider>().size = new Vector3(100f, 100f, 0f);
        Gestures.Happened += seen.Add;
    }

    [Fact]
    public void ADragIsToldInFewMovesHoweverOftenTheMouseReports()
    {
        Report(InputKind.PointerDown, 0f);
        // These are 200 reports within one frame. They may be merged into few moves, but the moves
        // must still add up to 100.
        for (var x = 0.5f; x <= 100f; x += 0.5f)
            Report(InputKind.PointerMove, x);
        Frames();
        var moves = seen.FindAll(static gesture => gesture.Kind is GestureKind.DragBegin or GestureKind.Drag);
        Assert.InRange(moves.Count, 2, 20);
        Assert.Equal(100f, moves.Sum(static move => move.Delta.X), 0.01f);
    }

    [Fact]
    public void ATurnOfTheWheelZoomsAsFarInManyPartsAndAFastOneStillZooms()
    {
        Assert.Equal(Zoom(1f, 1), Zoom(1f, 8), 0.001f);
        // Twenty turns back in one frame zoom out no further than one turn would, which keeps the
        // factor above zero.
        Assert.Equal(1f / Zoom(1f, 1), Zoom(-20f, 1), 0.001f);

        float Zoom(float turns, int parts)
        {
            for (var i = 0; i < parts; i++)
                InputQueue.Add(new InputEvent(InputKind.Wheel, Delta: turns / parts));
            Frames();
            return Pinched();
        }
    }

    [Fact]
    public void TwoFingersZoomAndEndWhatTheFirstOneBegan()
    {
        var clicks = 0;
        button.Add<Button>().OnClicked = () => clicks++;
        // A touch screen reports its first finger as a pointer as well, so both are sent.
        Report(InputKind.PointerDown, 0f);
        Report(InputKind.Finger, 0f, 1);
        Frames();
        Report(InputKind.Finger, 100f, 2);
        Frames();
        Report(InputKind.Finger, 150f, 2);
        Report(InputKind.Finger, 200f, 2);
        Frames();
        // The gap grows from 100 to 200 within the frame: 200 / (200 - 100) = 2.
        Assert.Equal(2f, Pinched(), 0.001f);
        Report(InputKind.PointerUp, 0f);
        Report(InputKind.FingerUp, 0f, 1);
        Report(InputKind.FingerUp, 200f, 2);
        Frames();
        // Press and release both hit the button, but the second finger has cancelled the click.
        Assert.Equal(0, clicks);
    }

    /// <summary>How many times as far apart the fingers of the latest pinch are.</summary>
    private float Pinched() => seen.FindLast(static gesture => gesture.Kind == GestureKind.Pinch) is var pinch ? pinch.Gap / (pinch.Gap - pinch.GapDelta) : 0f;

    private static void Report(InputKind kind, float x, int finger = 0) =>
        InputQueue.Add(new InputEvent(kind, new Vector2(640f + x, 360f), finger));
}
