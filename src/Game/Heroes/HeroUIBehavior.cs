namespace Shopvane;

/// <summary>Moves the model of a hero in a dialog: one animation goes on and on, and others come in between.</summary>
public class HeroUIBehavior : Component
{
    [Runtime]
    public List<string> AnimationNames = [];

    [Runtime]
    public string? DefaultAnimation;

    /// <summary>Seconds between two of the others.</summary>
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
            PlayNextAnim(true);
    }

    public override void Update()
    {
        if (AnimationNames.Count > 0 && Clock.UnixNow >= _nextTime)
            PlayNextAnim(false);
    }

    /// <param name="defaultAnim">Goes on and on.</param>
    /// <param name="args">Come in between, once each time.</param>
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
        PlayNextAnim(false);
    }

    /// <param name="randomize">Begins somewhere within it, so that several models don't move in step.</param>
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
