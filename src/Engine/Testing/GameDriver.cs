using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Plays the game as a player does, by moving a pointer over what is really there. Without a window it steps the frames on a clock of its
/// own; with one, the window runs the frames. Steps wait a while for what they need, since dialogs take time to open.
/// </summary>
public sealed class GameDriver : IDisposable
{
    /// <summary>Game seconds that a step waits for what it needs.</summary>
    public const float Patience = 15f;

    /// <summary>A Friday morning in spring.</summary>
    private static readonly DateTime FirstDay = new(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc);

    /// <summary>Seconds after which a window and everything in it has slid into place.</summary>
    private const float SlideIn = 3f;

    /// <summary>How long the pointer takes to drag something to another place.</summary>
    private const float SlideSeconds = 1f / 6f;

    /// <summary>Something that moves more pixels than this in a second is still sliding into place. People in the world walk more slowly.</summary>
    private const float SlidingPixelsPerSecond = 240f;

    private static readonly PerRun<Func<SceneObject, bool>> Obstacle = new(static () => static _ => false);
    private static readonly PerRun<double> LastPress = new(static () => double.NegativeInfinity);

    private readonly Action start;
    private readonly Action? windowFrame;
    private readonly Action<int, int>? resizeWindow;
    private readonly ManualClock clock;
    private readonly ClockSource windowClock = new();
    private readonly List<string> errors = [];
    private int starts;

    /// <summary>Raised after a restart, which has removed all listeners of the last run.</summary>
    public event Action? Restarted;

    /// <param name="start">Starts a run of the game in this process. Called again by <see cref="SaveAndRestart"/>.</param>
    /// <param name="windowFrame">Runs one frame in the window; without it frames of <see cref="FrameSeconds"/> follow each other at once.</param>
    /// <param name="resizeWindow">Gives the window another size in pixels.</param>
    /// <param name="begin">The time at which the clock starts. Has no effect in a window.</param>
    public GameDriver(Action start, Action? windowFrame = null, Action<int, int>? resizeWindow = null, DateTime? begin = null)
    {
        (this.start, this.windowFrame, this.resizeWindow, clock) = (start, windowFrame, resizeWindow, new ManualClock(begin ?? FirstDay));
        Log.AddSink(Listen);
        Start();
    }

    /// <summary>Tells whether something that opened by itself keeps the player from an object. The player then closes it and goes on.</summary>
    public static Func<SceneObject, bool> IsKeptFrom
    {
        set => Obstacle.Value = value;
    }

    /// <summary>Real seconds since the last touch.</summary>
    public static double RestingSeconds => Clock.RealTime - LastPress.Value;

    /// <summary>How long a frame lasts when there is no window.</summary>
    public float FrameSeconds { get; set; } = 1f / 60f;

    /// <summary>Draws only one frame out of this many. Without a window nobody looks, and drawing takes most of the time.</summary>
    public int DrawEvery
    {
        get;
        set => App.DrawEvery.Value = field = value;
    } = 1;

    /// <summary>Runs one frame when there is no window.</summary>
    internal Action<float> RunFrame { get; set; } = App.Frame;

    /// <summary>The errors in the log since the last call.</summary>
    public IReadOnlyList<string> TakeErrors()
    {
        lock (errors)
        {
            string[] taken = [.. errors];
            errors.Clear();
            return taken;
        }
    }

    public void Run(float seconds)
    {
        for (var end = Clock.UnscaledTime + seconds - Clock.Rounding; Clock.UnscaledTime < end;)
            Frame();
    }

    /// <summary>Jumps ahead in time, as if the computer had slept meanwhile.</summary>
    public void Skip(double seconds)
    {
        if (windowFrame is not null)
        {
            // The window notices the gap by itself.
            windowClock.Advance(seconds);
            Frame();
            return;
        }
        clock.Advance(seconds);
        App.Wake(TimeSpan.FromSeconds(seconds));
    }

    public void WaitFor(Func<bool> condition, string complaint, float seconds = Patience) =>
        Until(() => condition() ? null : complaint, seconds);

    /// <summary>
    /// An active object by name, or by names on the way to it, such as "Market_HUD(Clone)/Shop": others may stand between them.
    /// "Card#3" is the third of that name.
    /// </summary>
    [SuppressMessage("Performance", "CA1822", Justification = "Tests ask the game that they play.")]
    public SceneObject? Find(string path) => FindAll(path).FirstOrDefault();

    public SceneObject WaitFor(string path, float seconds = Patience)
    {
        WaitFor(() => Find(path) is not null, $"There is no {path}", seconds);
        return Find(path)!;
    }

    /// <summary>What the first label at or below an object shows.</summary>
    public string Text(string path) =>
        WaitFor(path).GetInChildren<Label>()?.Text ?? throw new JourneyException($"{path} shows no text");

    public int Number(string path) => int.Parse(Text(path), NumberStyles.Integer | NumberStyles.AllowThousands, CultureInfo.CurrentCulture);

    public void Tap(string path)
    {
        // Somebody who walks by may take the touch instead. A player would then try again.
        for (var isMissed = true; isMissed;)
        {
            var (place, target) = Approach(path);
            var way = Fold.WayTo(target);
            Press(place);
            isMissed = Pointer.Pressed is { } pressed && !pressed.IsPartOf(target);
            Release();
            // The touch went to the button that unfolds the target, so that it can be touched next. If nothing unfolded, the button stood for the target alone.
            if (way != target && Fold.Current is null)
                isMissed = false;
        }
    }

    /// <summary>Touches a place, in UI units from the middle of the window.</summary>
    public void TapAt(float x, float y)
    {
        Press(PixelAt(new Vector2(x, y)));
        Release();
    }

    /// <summary>Drags from one place to another, in UI units from the middle of the window.</summary>
    public void DragAt(Vector2 from, Vector2 to)
    {
        Press(PixelAt(from));
        Slide(PixelAt(to));
        Release();
    }

    /// <summary>Holds something down. The pointer moves by a pixel meanwhile, as no hand is quite still.</summary>
    public void Hold(string path, float seconds)
    {
        Press(Reach(path));
        InputQueue.Add(new InputEvent(InputKind.PointerMove, Pointer.Position + Vector2.One));
        Run(seconds);
        Release();
    }

    public void Drag(string path, string to)
    {
        Press(Reach(path));
        Slide(PlaceOf(WaitFor(to)) ?? throw new JourneyException($"{to} cannot be seen"));
        Release();
    }

    /// <summary>Drags an object by this many UI units.</summary>
    public void Drag(string path, Vector2 by)
    {
        var from = Reach(path);
        Press(from);
        Slide(from + by * Screen.PixelsPerUnit);
        Release();
    }

    /// <summary>Takes something and holds it, until <see cref="LetGo"/>.</summary>
    public void Grab(string path) => Press(Reach(path));

    /// <summary>Carries what is held over something else.</summary>
    public void CarryTo(string path) => Slide(PlaceOf(WaitFor(path)) ?? throw new JourneyException($"{path} cannot be seen"));

    public void LetGo() => Release();

    public void Wheel(string path, float turns)
    {
        InputQueue.Add(new InputEvent(InputKind.Wheel, Reach(path), Delta: turns));
        Frame();
    }

    public void Type(string text)
    {
        InputQueue.Add(new InputEvent(InputKind.Text, Text: text));
        Frame();
    }

    public void Strike(Key key)
    {
        InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: key));
        Frame();
        InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: key));
        Frame();
    }

    /// <summary>Gives the window this size in pixels.</summary>
    public void Resize(int width, int height)
    {
        if (resizeWindow is null)
            Screen.SetSize(width, height);
        else
            resizeWindow(width, height);
        WaitFor(() => Screen.Width == width && Screen.Height == height, $"The window does not become {width} x {height}");
    }

    /// <summary>Closes the game as its window does, and starts it again with what was saved.</summary>
    /// <param name="secondsLater">Seconds that pass while the game is closed.</param>
    /// <param name="playerFolder">The folder that holds the player's files from now on, as if on another computer.</param>
    public void SaveAndRestart(double secondsLater = 0, string? playerFolder = null) => Restart(App.Shutdown, secondsLater, playerFolder);

    /// <summary>Restarts the game as after a power failure: only what is on the disk now is left.</summary>
    public void KillAndRestart(double secondsLater = 0)
    {
        var copy = Paths.Data + "-";
        PlayerFolder.Copy(Paths.Data, copy);
        Restart(App.Drop, secondsLater, copy);
    }

    public void Dispose()
    {
        End(App.Shutdown);
        App.Preparation.Value = null;
        Log.RemoveSink(Listen);
    }

    private void Restart(Action end, double secondsLater, string? playerFolder)
    {
        End(end);
        if (playerFolder is not null)
            Paths.Data = playerFolder;
        clock.Advance(secondsLater);
        windowClock.Advance(secondsLater);
        Start();
        Restarted?.Invoke();
    }

    private void Start()
    {
        App.Preparation.Value = Prepare;
        start();
        if (windowFrame is null)
            Rng.Seed(1);
    }

    private static void End(Action end)
    {
        end();
        // Work that is still running must not reach the next run.
        Background.Finish();
    }

    private void Prepare()
    {
        if (windowFrame is not null)
        {
            Clock.Source = windowClock;
            return;
        }
        Clock.Source = clock;
        App.DrawEvery.Value = DrawEvery;
        Clock.TimeZone = TimeZoneInfo.Utc;
        // Each start gets other random numbers, as on another computer.
        Rng.Seed(++starts);
    }

    private void Frame()
    {
        if (windowFrame is not null)
        {
            windowFrame();
            return;
        }
        Background.Finish();
        clock.Advance(FrameSeconds);
        RunFrame(FrameSeconds);
    }

    /// <summary>Runs frames until there is no complaint any more.</summary>
    private void Until(Func<string?> complaint, float seconds)
    {
        for (var end = Clock.UnscaledTime + seconds; complaint() is { } problem; Frame())
            if (Clock.UnscaledTime >= end)
                throw new JourneyException($"{problem}, for {seconds} s");
    }

    /// <summary>Waits until a touch would reach the object, and returns the place in pixels.</summary>
    private Vector2 Reach(string path) => Approach(path).Place;

    private (Vector2 Place, SceneObject Target) Approach(string path)
    {
        var place = new Vector2(float.MinValue);
        SceneObject target = null!;
        var begun = Clock.UnscaledTime;
        Until(Problem, Patience);
        return (place, target);

        string? Problem()
        {
            var found = Find(path);
            // Of several objects with this name, the first may have moved out of sight for good.
            if (Clock.UnscaledTime > begun + SlideIn)
                found = FindAll(path).FirstOrDefault(CanBeTouched) ?? found;
            if (found is null)
                return $"There is no {path}";
            target = found;
            var way = Fold.WayTo(found);
            if (PlaceOf(way) is not { } at)
                return PutAside(found) ?? $"{path} has nothing to touch inside the window";
            var isResting = Vector2.Distance(at, place) < SlidingPixelsPerSecond * FrameSeconds;
            place = at;
            if (!isResting)
                return $"{path} does not come to rest";
            var under = Pointer.Find(at, out _, out _);
            // Some things hide while the player only watches, and come back when the pointer moves.
            if (under is null || !under.IsPartOf(way))
                InputQueue.Add(new InputEvent(InputKind.PointerMove, at));
            return under switch
            {
                null => $"{path} takes no touches",
                var reached when !reached.IsPartOf(way) => PutAside(found) ?? $"{path} lies under {reached.Path}",
                var reached when Pointer.IsTooSoon(reached, at) => $"{path} has only just come under the finger",
                _ => null,
            };
        }
    }

    private static bool CanBeTouched(SceneObject target)
    {
        var way = Fold.WayTo(target);
        return PlaceOf(way) is { } at && Pointer.Find(at, out _, out _) is { } reached && reached.IsPartOf(way);
    }

    /// <summary>
    /// Closes something that opened by itself in front of the target. Returns the complaint if it stays open; null if there is nothing to close.
    /// </summary>
    private string? PutAside(SceneObject target)
    {
        if (!Obstacle.Value(target))
            return null;
        Strike(Key.Escape);
        Run(1f);
        return $"What came by itself before {target.Name} does not close";
    }

    private static IEnumerable<SceneObject> FindAll(string path)
    {
        var mark = path.LastIndexOf('#');
        var number = mark > 0 && int.TryParse(path.AsSpan(mark + 1), out var n) ? n : 0;
        var names = (mark > 0 ? path[..mark] : path).Split('/', StringSplitOptions.RemoveEmptyEntries);
        var all = World.Names.All(names[^1]).Where(o => IsOnWay(o, names));
        return number == 0 ? all : all.Skip(number - 1).Take(1);
    }

    private static Vector2 PixelAt(Vector2 place) => place * Screen.PixelsPerUnit + new Vector2(Screen.Width, Screen.Height) / 2f;

    private static Vector2? PlaceOf(SceneObject target)
    {
        foreach (var collider in target.GetAllInChildren<Collider>())
        {
            if (!collider.Enabled)
                continue;
            foreach (var camera in Camera.All)
            {
                if ((camera.Mask & collider.Owner.Layer.Mask) == 0)
                    continue;
                var at = camera.WorldToScreen(collider.WorldBounds.Center);
                if (at.X >= 0f && at.Y >= 0f && at.X < Screen.Width && at.Y < Screen.Height)
                    return new Vector2(at.X, at.Y);
            }
        }
        return null;
    }

    private static bool IsOnWay(SceneObject o, string[] names)
    {
        var left = names.Length - 1;
        for (var p = o.Parent; p is not null && left > 0; p = p.Parent)
            if (p.Name == names[left - 1])
                left--;
        return left == 0;
    }

    private void Press(Vector2 at)
    {
        InputQueue.Add(new InputEvent(InputKind.PointerMove, at));
        InputQueue.Add(new InputEvent(InputKind.PointerDown, at));
        LastPress.Value = Clock.RealTime;
        Frame();
        Frame();
    }

    private void Slide(Vector2 to)
    {
        var (steps, from) = (Math.Max(1, (int)MathF.Round(SlideSeconds / FrameSeconds)), Pointer.Position);
        for (var i = 1; i <= steps; i++)
        {
            InputQueue.Add(new InputEvent(InputKind.PointerMove, Vector2.Lerp(from, to, i / (float)steps)));
            Frame();
        }
    }

    private void Release()
    {
        InputQueue.Add(new InputEvent(InputKind.PointerUp, Pointer.Position));
        LastPress.Value = Clock.RealTime;
        Frame();
    }

    private void Listen(LogLevel level, string text)
    {
        if (level != LogLevel.Error)
            return;
        lock (errors)
            errors.Add(text);
    }
}
