using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>The running program. It runs the frames and passes on what the system reports.</summary>
public static class App
{
    private const double NetStepLength = 0.02;

    private static readonly ConcurrentQueue<Action> Posted = new();
    private static readonly PerRun<List<Action>> NextFrameEnd = new(() => []);
    private static double netLeft, fixedLeft;

    /// <summary>Only one frame out of this many is drawn.</summary>
    internal static readonly PerRun<int> DrawEvery = new(static () => 1);

    /// <summary>Prepares each new run before anything else happens in it. Set by whatever plays the game without a player.</summary>
    internal static readonly StrongBox<Action?> Preparation = new();

    /// <summary>Raised before a component awakes, for code that collects all components of one kind.</summary>
    public static event Action<Component>? ComponentAwakes;

    /// <summary>Raised a few times a second while the game is minimised, for what has to be finished without frames.</summary>
    public static event Action? Resting;

    /// <summary>True only while everything is destroyed, at the end or for a reload: late callbacks must not change anything then.</summary>
    public static bool IsQuitting { get; internal set; }

    /// <summary>Whether the game asked to end, so that the host closes after this frame, or the host itself is ending it.</summary>
    public static bool QuitRequested { get; private set; }

    public static bool IsPaused { get; private set; }

    /// <summary>Whether a frame is under way, or the game is told of a pause or its end, so that not all changes have been made yet.</summary>
    public static bool IsInFrame { get; private set; }

    public static bool HasFocus { get; private set; }

    /// <summary>Returns memory to the system that libraries outside of .NET have freed but kept.</summary>
    public static Action? FreeSystemMemory { get; set; }

    /// <summary>Starts a new run in this process, with all static state as it was at first.</summary>
    public static void Begin()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Posted.Clear();
        Runs.Begin();
        HasFocus = true;
        Preparation.Value?.Invoke();
    }

    /// <summary>Runs an action on the game's thread at the start of the next frame. Callable from any thread.</summary>
    public static void Post(Action action) => Posted.Enqueue(action);

    /// <summary>Runs an action after this frame's last destroys: scene loads begin there.</summary>
    public static void AtFrameEnd(Action action) => NextFrameEnd.Value.Add(action);

    /// <summary>
    /// Frees what only the last place needed: garbage, and pictures and letters that are no longer seen. All
    /// others are made again, which takes a moment, so call this while the screen is covered.
    /// </summary>
    public static void FreeMemory()
    {
        SharedPages.Clear();
        GlyphCache.Clear();
        AtFrameEnd(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
            FreeSystemMemory?.Invoke();
        });
    }

    public static void Quit() => QuitRequested = true;

    /// <summary>One frame, with or without a window.</summary>
    public static void Frame(float seconds)
    {
        IsInFrame = true;
        Clock.Step(seconds);
        // What is posted from here on waits for the next frame. Otherwise chance would decide which frame gets the answer to what StepNet sends.
        var posted = Posted.Count;
        StepNet();
        RunPosted(posted);
        Pointer.Step();
        StepFixed();
        World.RunStarts();
        World.List(Steps.Update).Run(static c => c.Update());
        DelayedCalls.Step();
        Routines.Step(RoutinePhase.Main);
        World.RunStarts();
        Tween.StepAll();
        Animation.StepAll();
        Sound.Step(seconds);
        World.RunStarts();
        World.List(Steps.LateUpdate).Run(static c => c.LateUpdate());
        World.FlushDoomed();
        if (Clock.Frame % DrawEvery.Value == 0)
            SceneDrawing.Run();
        Clock.CompletedFrames++;
        Routines.Step(RoutinePhase.EndOfFrame);
        World.FlushDoomed();
        Prefs.Step();
        Secrets.Step();
        IsInFrame = false;
        EndFrame();
    }

    /// <summary>Tells the game that it was minimised, or restored. Meanwhile there are no frames.</summary>
    public static void Pause(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        Tell(Steps.OnApplicationPause, c => c.OnApplicationPause(paused));
        // A game that is ending writes everything once, at its very end.
        if (QuitRequested)
            return;
        EndFrame();
        Prefs.Save();
        if (paused)
            Rest();
    }

    /// <summary>Goes on writing in the background while the game is minimised. The host calls this now and then, in place of frames.</summary>
    public static void Rest()
    {
        Prefs.Step();
        Secrets.Step();
        if (Resting is { } resting)
            Guard(resting);
    }

    /// <summary>Tells the game that the computer has slept for this long. The pause counts from when the sleep began.</summary>
    public static void Wake(TimeSpan slept)
    {
        Clock.Behind = slept;
        Pause(true);
        Clock.Behind = default;
        Pause(false);
    }

    public static void Focus(bool focused)
    {
        if (HasFocus == focused)
            return;
        HasFocus = focused;
        if (!focused)
            Pointer.Cancel();
        World.List(Steps.OnApplicationFocus).Run(c => c.OnApplicationFocus(focused));
    }

    /// <summary>The end of the program: pause, quit, what these have left for the end of the frame, then the destroys.</summary>
    public static void Shutdown()
    {
        Quit();
        Pause(true);
        Tell(Steps.OnApplicationQuit, static c => c.OnApplicationQuit());
        EndFrame();
        Drop();
        Prefs.Flush();
        Secrets.Flush();
    }

    /// <summary>Ends the run without telling the game, which then neither saves nor sends anything, as when it is killed.</summary>
    internal static void Drop()
    {
        IsQuitting = true;
        World.DestroyAll();
        Assets.Close();
        IsQuitting = false;
    }

    internal static void RaiseComponentAwakes(Component component) => ComponentAwakes?.Invoke(component);

    private static void Tell(Steps step, Action<Component> tell)
    {
        IsInFrame = true;
        World.List(step).Run(tell);
        IsInFrame = false;
    }

    private static void RunPosted(int count)
    {
        for (; count > 0 && Posted.TryDequeue(out var action); count--)
            Guard(action);
    }

    private static void StepNet()
    {
        for (netLeft += Clock.UnscaledDelta; netLeft >= NetStepLength; netLeft -= NetStepLength)
            Routines.Step(RoutinePhase.Net);
    }

    private static void StepFixed()
    {
        for (fixedLeft += Clock.Delta; fixedLeft >= Clock.FixedDelta; fixedLeft -= Clock.FixedDelta)
        {
            Clock.StepFixed();
            World.RunStarts();
            World.List(Steps.FixedUpdate).Run(static c => c.FixedUpdate());
            Triggers.Step();
        }
    }

    private static void EndFrame()
    {
        if (NextFrameEnd.Value.Count == 0)
            return;
        var actions = NextFrameEnd.Value.ToArray();
        NextFrameEnd.Value.Clear();
        foreach (var action in actions)
            Guard(action);
    }

    private static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Exception(e, "A posted action");
        }
    }
}
