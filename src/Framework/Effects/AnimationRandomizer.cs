namespace Shopvane;

/// <summary>Keeps a figure from looking frozen: it idles, and now and then plays another clip, drawn by weight.</summary>
public class AnimationRandomizer : Component
{
    private const float FadeIn = 0.25f, FadeBack = 0.5f;

    /// <summary>The shortest and the longest time between two clips, in seconds.</summary>
    public float rangeMin = 4f, rangeMax = 10f;

    /// <summary>Despite the name, the drawn clips are only played if this is true. If not, they are just added to the player, for others to play.</summary>
    public bool DoNotInterruptAnim;

    /// <summary>The clip that is played between the others.</summary>
    public Clip? loopAnimation;

    public Clip[] randomAnimation = [];

    /// <summary>Weights of the clips; those without one are never drawn.</summary>
    public float[] probability = [];

    /// <summary>Further players that do the same as the main one.</summary>
    public Animation[] extraTargets = [];

    private readonly List<(Clip Clip, float Weight)> probabilityList = [];
    private Animation? _target;
    private bool _running;
    private double _nextTime;

    public override void Awake()
    {
        if (_target == null)
            _target = Get<Animation>();
        if (_target == null)
            Enabled = false;
        else
            Setup(_target);
    }

    public override void OnEnable()
    {
        if (_running)
            return;
        _running = true;
        _nextTime = Clock.Time + Rng.Range(rangeMin, rangeMax);
    }

    public override void OnDisable() => _running = false;

    public void Setup(Animation player)
    {
        _target = player;
        probabilityList.Clear();
        probabilityList.AddRange(randomAnimation.Zip(probability));
        InitTarget();
        Enabled = true;
        OnEnable();
    }

    public void InitTarget()
    {
        foreach (var player in Targets())
            InitTarget(player);
    }

    public void InitTarget(Animation player)
    {
        player.Stop();
        player.clip = null;
        player.playAutomatically = false;
        // Each begins at another moment, so that copies don't move in step.
        if (loopAnimation != null && player.CrossFadeQueued(loopAnimation.Name))
            player[loopAnimation.Name]!.Time = Rng.Range(0f, 1f) * loopAnimation.Length;
    }

    public override void Update()
    {
        if (_target == null || !_target.Enabled || !_running || Clock.Time < _nextTime)
            return;
        var pause = Rng.Range(rangeMin, rangeMax);
        if (Weighted.Pick(probabilityList, static entry => entry.Weight) is { Clip: { } clip })
        {
            if (_target[clip.Name] == null)
                _target.AddClip(clip);
            if (DoNotInterruptAnim)
                pause += PlayAnimOnTarget(clip.Name);
        }
        _nextTime = pause + Clock.Time;
    }

    /// <summary>Plays a clip at once, and postpones the next random one.</summary>
    public void TriggerAnim(string? clipName)
    {
        if (string.IsNullOrEmpty(clipName) || !_running || _target == null || _target[clipName] is not { } state)
            return;
        state.Wrap = ClipWrap.Once;
        _nextTime = Clock.Time + Rng.Range(rangeMin, rangeMax) + PlayAnimOnTarget(clipName);
    }

    /// <summary>Returns the seconds until the figure idles again.</summary>
    public float PlayAnimOnTarget(string clipName)
    {
        var seconds = 0f;
        foreach (var player in Targets())
        {
            var own = PlayAnimOnTarget(player, clipName);
            if (player == _target)
                seconds = own;
        }
        return seconds;
    }

    public float PlayAnimOnTarget(Animation? player, string clipName)
    {
        if (player == null || !player.Enabled || player[clipName] is not { } state)
            return 0f;
        player.wrapMode = ClipWrap.Once;
        player.CrossFade(clipName, FadeIn);
        if (loopAnimation == null)
            return state.Length;
        // Queued twice on purpose: a clip that doesn't loop by itself plays two rounds.
        player.CrossFadeQueued(loopAnimation.Name, FadeBack);
        player.CrossFadeQueued(loopAnimation.Name, FadeBack);
        return state.Length + loopAnimation.Length;
    }

    private IEnumerable<Animation> Targets() => _target == null ? extraTargets : extraTargets.Prepend(_target);
}
