/*
 * Checks that a window drawn in OnGui takes the pointer and the keyboard before the scene behind
 * it. Overlay is the window and Ground a collider behind it that counts what reaches it; Tap sends
 * a press and a release through InputQueue, with a frame after each.
 */
using System.Numerics;

namespace Shopvane.Tests;

public sealed class GuiTests : EngineTest
{
    private sealed class Overlay : Component
    {
        public int Clicks;
        public string Line = "";
        private Rect place = new(100f, 100f, 300f, 0f);

        /// <summary>
        /// The window's place is handed in and taken back on each call, so it lasts from frame to
        /// frame.
        /// </summary>
        public override void OnGui(Gui gui) => place = gui.Window("test", place, "Title", () =>
            gui.Row(() =>
            {
                Line = gui.Field(Line);
                if (gui.Button("Go", 60f, 24f))
                    Clicks++;
            }));
    }

    private sealed class Ground : Component
    {
        public int Touches;

        /// <summary>
        /// A press and a release each call this, so one tap counts as 2.
        /// </summary>
        [Callable]
        public void OnPress(bool pressed) => Touches++;
    }

    [Fact]
    public void GuiWindowTakesClicksAndTypingAndBlocksTouchesBehindIt()
    {
        new SceneObject("Camera").Add<Camera>().bothSides = true;
        var ground = new SceneObject("Ground") { LocalScale = new Vector3(100f, 100f, 1f) };
        ground.Add<BoxCollider>();
        var touched = ground.Add<Ground>();
        var overlay = new SceneObject("Overlay").Add<Overlay>();
        Frames();

        Tap(380f, 140f);
        Assert.Equal((1, 0), (overlay.Clicks, touched.Touches));
        Tap(150f, 140f);
        InputQueue.Add(new InputEvent(InputKind.Text, Text: "fps"));
        // There is no next field.
        InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: Key.Tab));
        Frames();
        Assert.Equal("fps", overlay.Line);
        Tap(600f, 500f);
        Assert.Equal((1, 2), (overlay.Clicks, touched.Touches));
    }

    private void Tap(float x, float y)
    {
        // The window measures Y from the top, the pointer from the bottom.
        var place = new Vector2(x, Screen.Height - y);
        InputQueue.Add(new InputEvent(InputKind.PointerDown, place));
        Frames();
        InputQueue.Add(new InputEvent(InputKind.PointerUp, place));
        Frames();
    }
}
