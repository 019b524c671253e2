using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>The running program: it steps the frame and passes on what the system says.</summary>
public static class App
{
    private const double NetStepLength = 0.02;

    private static readonly ConcurrentQueue<Action> Posted = new();
    private static readonly PerRun<List<Action>> NextFrameEnd = new(() => []);
    private static double netLeft, fixedLeft;

    /// <summary>Only one frame in so many is drawn.</summary>
    internal static readonly PerRun<int> DrawEvery = new(static () => 1);

    /// <summary>What whoever plays without a player sets up in each new run, before anything else happens there.</summary>
    internal static readonly StrongBox<Action?> Preparation = new();

    /// <summary>True only during the destroys at the end and those of a reload: late callbacks then change nothing more.</summary>
    public static bool IsQuitting { get; internal set; }

    /// <summary>The game asked to end, and the host closes after this frame; or the host ends it now.</summary>
    public static bool QuitRequested { get; private set; }

    public static bool IsPaused { get; private set; }

    /// <summary>Not everything that a frame changes has changed yet.</summary>
    public static bool IsInFrame { get; private set; }

    public static bool HasFocus { get; private set; }

    /// <summary>A component is about to awake: who collects components of one kind hears of each here.</summary>
    public static event Action<Component>? ComponentAwakes;

    /// <summary>Gives the system what libraries outside of .NET have freed and kept.</summary>
    public static Action? FreeSystemMemory { get; set; }

    /// <summary>Starts a new run in this process with everything class-wide as at first.</summary>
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
    /// Lets go of what only the last place needed: garbage, and pictures and letters that are no longer seen. The others are made
    /// anew, which takes a moment, so it is for when the screen is covered.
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
        StepNet();
        RunPosted();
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
        Clock.Drawn++;
        Routines.Step(RoutinePhase.EndOfFrame);
        World.FlushDoomed();
        Prefs.Step();
        IsInFrame = false;
        EndFrame();
    }

    public static void Pause(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        World.List(Steps.OnApplicationPause).Run(c => c.OnApplicationPause(paused));
        Prefs.Flush();
    }

    /// <summary>The computer slept for so long: the game hears of it only now, but notes when it began.</summary>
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

    /// <summary>The end of the program: pause, quit, then the destroys.</summary>
    public static void Shutdown()
    {
        Quit();
        Pause(true);
        World.List(Steps.OnApplicationQuit).Run(static c => c.OnApplicationQuit());
        IsQuitting = true;
        World.DestroyAll();
        IsQuitting = false;
        Prefs.Flush();
    }

    internal static void RaiseComponentAwakes(Component component) => ComponentAwakes?.Invoke(component);

    private static void RunPosted()
    {
        // What these post themselves waits for the next frame.
        for (var count = Posted.Count; count > 0 && Posted.TryDequeue(out var action); count--)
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
