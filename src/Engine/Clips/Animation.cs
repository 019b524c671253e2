namespace Shopvane.Engine;

/// <summary>
/// Plays clips on its object and the objects below, and blends them while one fades into the
/// next. Other components, such as a figure, may follow <see cref="Leading"/>.
/// </summary>
public sealed class Animation : Component
{
    public const float StandardFade = 0.3f;

    private static readonly PerRun<List<Animation>> Active = new(() => []);

    // Where a loop starts over, events at its end come before those at its beginning.
    private static readonly Comparer<(double Time, ClipEvent Event)> InOrder = Comparer<(double Time, ClipEvent Event)>.Create(static (a, b) =>
        a.Time != b.Time ? a.Time.CompareTo(b.Time) : b.Event.Time.CompareTo(a.Event.Time));

    private readonly List<ClipState> states = [];
    private readonly List<ClipTarget> targets = [];
    private readonly List<(ClipState State, float Fade)> queue = [];
    private bool isSetUp;

    /// <summary>The clip that <see cref="Play()"/> plays. With <see cref="playAutomatically"/> it also starts whenever the object is enabled.</summary>
    public Clip? clip;

    public Clip[] clips = [];
    public bool playAutomatically = true;

    /// <summary>Applies to clips whose state has no wrap mode of its own.</summary>
    public ClipWrap wrapMode;

    /// <summary>Keeps playing while the game is paused, as dialogs do.</summary>
    public bool inRealTime;

    /// <summary>All clips in the order they were added.</summary>
    public IReadOnlyList<ClipState> States
    {
        get
        {
            SetUp();
            return states;
        }
    }

    public ClipState? this[string name]
    {
        get
        {
            SetUp();
            foreach (var state in states)
                if (state.Name == name)
                    return state;
            return null;
        }
    }

    /// <summary>The state asked for last, also after it ended.</summary>
    public ClipState? Leading { get; private set; }

    public override void OnEnable()
    {
        Active.Value.Add(this);
        if (playAutomatically && clip != null)
            Play();
    }

    public override void OnDisable()
    {
        Active.Value.Remove(this);
        // The clip starts from the beginning next time, even if one of its own events disabled the object shortly before the end.
        if (playAutomatically && clip != null)
            Stop(clip.Name);
    }

    public bool IsPlaying(string? name = null)
    {
        SetUp();
        foreach (var state in states)
            if (state.IsPlaying && (name is null || state.Name == name))
                return true;
        return false;
    }

    public void AddClip(Clip added)
    {
        SetUp();
        Add(added);
    }

    public bool Play() => clip != null && Play(clip.Name);

    /// <summary>Plays one clip and stops all others. A clip that is already playing goes on. False for a missing clip.</summary>
    public bool Play(string name)
    {
        queue.Clear();
        return Begin(this[name], 0f);
    }

    /// <summary>Fades from the current clip to another one. Nothing changes when that one is already playing.</summary>
    public bool CrossFade(string name, float seconds = StandardFade)
    {
        queue.Clear();
        return Begin(this[name], seconds);
    }

    /// <summary>Plays a clip once everything before it has ended.</summary>
    public bool CrossFadeQueued(string name, float seconds = StandardFade)
    {
        if (this[name] is not { } state)
            return false;
        queue.Add((state, seconds));
        if (!IsPlaying())
            BeginQueued();
        return true;
    }

    /// <summary>Stops and rewinds all clips; the objects keep their pose.</summary>
    public void Stop()
    {
        queue.Clear();
        foreach (var state in States)
            state.End(rewind: true);
    }

    public void Stop(string name) => this[name]?.End(rewind: true);

    public void Rewind()
    {
        foreach (var state in States)
            state.Time = 0f;
    }

    /// <summary>Applies the current pose at once instead of in the next frame.</summary>
    public void Sample()
    {
        SetUp();
        foreach (var state in states)
        {
            state.IsPoseDue = false;
            if (state.Weight <= 0f)
                continue;
            state.Targets ??= state.Clip.Tracks.Select(track => ClipTarget.For(Owner, track, targets)).ToArray();
            var time = state.TrackTime(WrapOf(state));
            for (var i = 0; i < state.Targets.Length; i++)
                state.Targets[i]?.Add(state.Clip.Tracks[i], time, state.Weight);
        }
        foreach (var target in targets)
            target.Write();
    }

    internal static void StepAll()
    {
        var active = Active.Value;
        for (var i = 0; i < active.Count; i++)
        {
            var player = active[i];
            try
            {
                player.Step(player.inRealTime ? Clock.UnscaledDelta : Clock.Delta);
            }
            catch (Exception e)
            {
                Log.Exception(e, player.ToString());
            }
        }
    }

    private void Step(float seconds)
    {
        var isMoving = false;
        for (var i = 0; i < states.Count; i++)
        {
            var state = states[i];
            isMoving |= state.IsPlaying || state.IsPoseDue;
            if (state.Weight != state.Goal)
            {
                state.Weight = Maths.MoveTowards(state.Weight, state.Goal, state.FadeSpeed * seconds);
                isMoving = true;
                if (state.Weight <= 0f)
                    state.End(rewind: true);
            }
        }
        if (!isMoving)
            return;
        List<(double Time, ClipEvent Event)>? passed = null;
        for (var i = 0; i < states.Count; i++)
            if (states[i].IsPlaying)
                Advance(states[i], seconds, ref passed);
        Sample();
        if (queue.Count > 0 && !IsPlaying())
            BeginQueued();
        if (passed != null)
            foreach (var (_, e) in passed)
                Owner.SendMessage(e.Method, e.Argument);
    }

    private void Advance(ClipState state, float seconds, ref List<(double Time, ClipEvent Event)>? passed)
    {
        var from = state.Time;
        var to = from + seconds * state.Speed;
        var wrap = WrapOf(state);
        var ends = wrap is ClipWrap.Once && (state.Speed < 0f ? to <= 0f : to >= state.Length);
        if (ends)
            to = state.Speed < 0f ? 0f : state.Length;
        AddPassed(state, from, to, wrap, ends, ref passed);
        state.Advance(to);
        if (ends)
            state.End(rewind: false);
    }

    /// <summary>
    /// Adds the events from the start of this step up to just before its end. An event at the very end of the clip counts once it is reached.
    /// </summary>
    private static void AddPassed(ClipState state, double from, double to, ClipWrap wrap, bool ends, ref List<(double Time, ClipEvent Event)>? passed)
    {
        var isBackwards = to < from;
        if (isBackwards)
            (from, to) = (to, from);
        var first = passed?.Count ?? 0;
        foreach (var e in state.Clip.Events)
        {
            var isLast = e.Time >= state.Length;
            double at = e.Time;
            if (wrap == ClipWrap.Loop && state.Length > 0f)
            {
                var rounds = (from - at) / state.Length;
                at += (isLast ? Math.Floor(rounds) + 1 : Math.Ceiling(rounds)) * state.Length;
            }
            if (isLast ? at > from && at <= to : at >= from && (at < to || ends && at <= to))
                (passed ??= []).Add((isBackwards ? -at : at, e));
        }
        if (passed is { } list && list.Count - first > 1)
            list.Sort(first, list.Count - first, InOrder);
    }

    private bool Begin(ClipState? state, float fade)
    {
        if (state is null)
            return false;
        var isAlone = true;
        foreach (var other in states)
        {
            if (other == state || other is { Weight: <= 0f, IsPlaying: false })
                continue;
            // A clip that was begun in this frame can't be seen yet. It would play on unseen, and a queued clip would wait for its end.
            if (fade > 0f && other.Weight > 0f)
            {
                other.Fade(0f, fade);
                isAlone = false;
            }
            else
            {
                other.End(rewind: true);
            }
        }
        Leading = state;
        if (state.IsPlaying)
            state.Fade(1f, isAlone ? 0f : fade);
        else
            state.Begin(isAlone ? 1f : state.Weight, 1f, isAlone ? 0f : fade);
        return true;
    }

    private void BeginQueued()
    {
        var (state, fade) = queue[0];
        queue.RemoveAt(0);
        Begin(state, fade);
    }

    private ClipWrap WrapOf(ClipState state) =>
        state.Wrap != ClipWrap.Default ? state.Wrap
        : wrapMode != ClipWrap.Default ? wrapMode
        : state.Clip.Wrap;

    private void SetUp()
    {
        if (isSetUp)
            return;
        isSetUp = true;
        foreach (var one in clips)
            Add(one);
        if (clip != null && states.TrueForAll(s => s.Clip != clip))
            Add(clip);
    }

    private void Add(Clip added)
    {
        states.RemoveAll(s => s.Name == added.Name);
        states.Add(new ClipState(added));
    }
}
