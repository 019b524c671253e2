namespace Shopvane.Engine;

/// <summary>Something that a routine can yield to go on later. Most waits hold no state and are shared. To wait for the next frame, yield null.</summary>
public abstract class Wait
{
    private static readonly Dictionary<float, Wait> Scaled = [];
    private static readonly Dictionary<float, Wait> Real = [];
    private static readonly Dictionary<int, Wait> Counted = [];

    /// <summary>Waits until everything is drawn: in the same frame, if yielded before that.</summary>
    public static Wait EndOfFrame { get; } = new PhaseWait(RoutinePhase.EndOfFrame);

    public static Wait NetStep { get; } = new PhaseWait(RoutinePhase.Net);

    /// <summary>Where in the frame the routine goes on.</summary>
    internal virtual RoutinePhase Phase => RoutinePhase.Main;

    public static Wait Seconds(float seconds) => Shared(Scaled, seconds, static s => new SecondsWait(s, real: false));

    public static Wait RealSeconds(float seconds) => Shared(Real, seconds, static s => new SecondsWait(s, real: true));

    public static Wait Frames(int frames) => Shared(Counted, frames, static n => new FramesWait(n));

    /// <summary>Waits until a condition is true, which is checked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition);

    /// <summary>Waits until one clip of an <see cref="Animation"/> has ended, or all of them. Doesn't wait for a missing one.</summary>
    public static Wait Clip(Animation? player, string? name = null) => new ConditionWait(() => player == null || !player.IsPlaying(name));

    protected internal virtual void Begin(Routine routine) { }

    /// <summary>Asked once a frame, from the next frame on.</summary>
    protected internal abstract bool IsOver(Routine routine);

    private static Wait Shared<T>(Dictionary<T, Wait> known, T key, Func<T, Wait> make) where T : notnull
    {
        lock (known)
        {
            if (known.TryGetValue(key, out var wait))
                return wait;
            wait = make(key);
            // Waits of random length would otherwise pile up.
            if (known.Count < 256)
                known[key] = wait;
            return wait;
        }
    }

    private sealed class PhaseWait(RoutinePhase phase) : Wait
    {
        internal override RoutinePhase Phase => phase;

        protected internal override bool IsOver(Routine routine) => true;
    }

    private sealed class SecondsWait(float seconds, bool real) : Wait
    {
        private double Now => real ? Clock.RealTime : Clock.Time;

        protected internal override void Begin(Routine routine) => routine.Until = Now + seconds;

        protected internal override bool IsOver(Routine routine) => Now + Clock.Rounding >= routine.Until;
    }

    private sealed class FramesWait(int frames) : Wait
    {
        protected internal override bool IsOver(Routine routine) => Clock.Frame >= routine.SinceFrame + frames;
    }

    private sealed class ConditionWait(Func<bool> condition) : Wait
    {
        protected internal override bool IsOver(Routine routine) => condition();
    }
}
