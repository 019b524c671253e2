namespace Shopvane;

/// <summary>Animates a hero's model in a dialog: one clip loops, and others come in between.</summary>
public class HeroUIBehavior : Component, IIdling
{
    [Runtime]
    public List<string> AnimationNames = [];

    [Runtime]
    public string? DefaultAnimation;

    /// <summary>The shortest and the longest time between two of the other clips, in seconds.</summary>
    public float MinRangeSeconds = 3f, MaxRangeSeconds = 6f;

    private long _nextTime;
    private bool _inited;

    public override void Start()
    {
        if (Get<Animation>() is var player && player != null)
            player.wrapMode = ClipWrap.Loop;
    }

    public override void OnEnable()
    {
        if (_inited)
            PlayNextAnim(randomize: true);
    }

    public override void Update()
    {
        if (AnimationNames.Count > 0 && Clock.UnixNow >= _nextTime)
            PlayNextAnim(randomize: false);
    }

    /// <summary>Chooses the clips by what the hero does, whatever this model's clips are called.</summary>
    /// <param name="more">Clips to lend for the default animation, if the model has none of its own.</param>
    public void Setup(FarmHandAnim defaultAnim, IReadOnlyList<Clip> more, params FarmHandAnim[] args)
    {
        var player = Get<Animation>();
        if (player == null)
            return;
        if (Find(defaultAnim) is { } own)
            Setup(own, [.. args.Select(Find).OfType<string>()]);
        else if (more.FirstOrDefault(clip => IsOf(defaultAnim, clip.Name)) is { } lent)
        {
            player.AddClip(lent);
            Setup(lent.Name);
        }
        else
            Setup(null);

        string? Find(FarmHandAnim kind) => player.States.FirstOrDefault(state => IsOf(kind, state.Name))?.Name;

        static bool IsOf(FarmHandAnim kind, string clip) => clip.StartsWith(kind.ToString(), StringComparison.OrdinalIgnoreCase);
    }

    /// <param name="defaultAnim">The clip that loops.</param>
    /// <param name="args">The clips that come in between, once each time.</param>
    public void Setup(string? defaultAnim, params string[] args)
    {
        AnimationNames.Clear();
        DefaultAnimation = null;
        var player = Get<Animation>();
        if (player == null)
            return;
        _inited = true;
        if (defaultAnim != null && player[defaultAnim] is { } idle)
        {
            DefaultAnimation = defaultAnim;
            idle.Wrap = ClipWrap.Loop;
            foreach (var name in args)
            {
                if (player[name] is not { } state)
                    continue;
                state.Wrap = ClipWrap.Once;
                AnimationNames.Add(name);
            }
        }
        PlayNextAnim(randomize: false);
    }

    /// <param name="randomize">Whether to begin somewhere within the clip, so that several models don't move in step.</param>
    private void PlayNextAnim(bool randomize)
    {
        _nextTime = Clock.UnixNow + (int)(Rng.Range(MinRangeSeconds, MaxRangeSeconds) + 0.5f);
        var player = Get<Animation>();
        var next = AnimationNames.Count > 0 ? AnimationNames[Rng.Range(0, AnimationNames.Count)] : DefaultAnimation;
        if (player == null || next == null)
            return;
        player.CrossFade(next);
        if (next != DefaultAnimation && DefaultAnimation != null)
            player.CrossFadeQueued(DefaultAnimation);
        if (randomize)
            player[next]!.Time = Rng.Range(0, 4) * 0.2f * player[next]!.Length;
    }
}
