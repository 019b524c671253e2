/*
 * Plays a small game through GameDriver, with taps, drags, a journey file and stepped time. Making
 * the driver runs StartGame, so the scene stands before a test begins. StartGame and the listeners
 * of its boxes write into the static list Did, while the count of taps goes through Prefs and so
 * outlives a restart. Two tests pin the exact frame in which posted actions run.
 */
using System.Collections;
using System.Numerics;

namespace Shopvane.Tests;

public class GameDriverTests : IDisposable
{
    private static readonly List<string> Did = [];

    private readonly GameDriver game;

    public GameDriverTests()
    {
        // Did and Prefs have to be reset before the driver is made, because StartGame writes to
        // the one and reads the other.
        Did.Clear();
        Prefs.Open(null);
        game = new GameDriver(StartGame);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void AJourneyCanTapDragCheckTextsAndRestartTheGame()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, """
            # a comment

            tap Row1/Box
            tap Box#2
            see Row0/Box = box 0
            drag Row0/Box by 0 -200
            tap-at 0 -200
            restart
            tap Row0/Box
            tap Row2/Box
            """);
        var end = Assert.Throws<JourneyException>(() => new Journey(file).Play(game));
        File.Delete(file);
        // The drag ends in a click too, as the box follows the pointer. With the two taps on Row1
        // and the tap-at, that makes four taps, hence "start 4".
        Assert.Equal(["start 0", "tap 1", "tap 1", "tap 0", "tap 0", "start 4", "tap 0"], Did);
        Assert.StartsWith($"{file}(10): There is no Row2/Box", end.Message);
    }

    [Fact]
    public void TappingACoveredObjectFailsAndNamesWhatCoversIt()
    {
        var cover = new SceneObject("Cover", UIRoot.instance!.Owner) { LocalPosition = new Vector3(0f, 0f, -50f) };
        cover.Add<BoxCollider>().size = new Vector3(100f, 100f, 0f);
        Assert.Contains("Row0/Box lies under /UIRoot/Cover", Assert.Throws<JourneyException>(() => game.Tap("Row0/Box")).Message);
        Log.Error("broken");
        Assert.Equal(["broken"], game.TakeErrors());
    }

    /// <summary>However busy the computer is, the result of background work arrives in the same frame.</summary>
    [Fact]
    public void BackgroundWorkFinishesByTheNextFrameUnlessItWaitsForTheGame()
    {
        // Without this option, the rest of the work could continue inside SetResult, on the game's
        // own thread.
        var (came, question) = (0, new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously));
        _ = Background.Run(async () =>
        {
            Thread.Sleep(200);
            App.Post(question.SetResult);
            await Background.Aside(question.Task).ConfigureAwait(false);
            Thread.Sleep(200);
            App.Post(() => came = Clock.Frame);
        });
        var before = Clock.Frame;
        game.Run(0.5f);
        // One frame runs the posted SetResult, the next one the posted note.
        Assert.Equal(before + 2, came);
    }

    /// <summary>However fast a server answers, its answer never arrives in the frame that asked.</summary>
    [Fact]
    public void AnAnswerToWhatAFrameSendsComesInTheNextFrame()
    {
        var (sent, came) = (0, 0);
        UIRoot.instance!.StartRoutine(Ask());
        game.Run(0.2f);
        Assert.Equal(sent + 1, came);

        IEnumerator Ask()
        {
            yield return Wait.NetStep;
            sent = Clock.Frame;
            App.Post(() => came = Clock.Frame);
        }
    }

    private static void StartGame()
    {
        App.Begin();
        var root = new SceneObject("UIRoot") { Layer = "UI" };
        root.Add<UIRoot>();
        new SceneObject("Camera", root).Add<Camera>().bothSides = true;
        Did.Add($"start {Prefs.GetInt("taps")}");
        for (var i = 0; i < 2; i++)
        {
            var box = new SceneObject("Box", new SceneObject("Row" + i, root)) { LocalPosition = new Vector3(i * 200f, 0f, 0f) };
            box.Add<BoxCollider>().size = new Vector3(100f, 100f, 0f);
            box.Add<Label>().Text = "box " + i;
            // Each listener needs its own copy: a lambda shares the loop's variable, which is 2
            // once the loop has ended.
            var name = i;
            ClickListener.Of(box).Clicked = _ =>
            {
                Did.Add($"tap {name}");
                Prefs.SetInt("taps", Prefs.GetInt("taps") + 1);
            };
            ClickListener.Of(box).Dragged = (o, by) => o.LocalPosition += new Vector3(by, 0f);
        }
    }
}
