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
        for (var x = 0.5f; x <= 100f; x += 0.5f)
            Report(InputKind.PointerMove, x);
        Frames();
        var moves = seen.FindAll(static gesture => gesture.Kind is GestureKind.DragBegin or GestureKind.Drag);
        Assert.InRange(moves.Count, 2, 20);
        Assert.Equal(100f, moves.Sum(static move => move.Delta.X), 0.01f);
    }

    private static void Report(InputKind kind, float x, int finger = 0) =>
        InputQueue.Add(new InputEvent(kind, new Vector2(640f + x, 360f), finger));
}
