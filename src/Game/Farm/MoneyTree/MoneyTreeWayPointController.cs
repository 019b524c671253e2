namespace Shopvane;

/// <summary>Leads a figure along a way of points, and lets it do something at the end.</summary>
public class MoneyTreeWayPointController : Component
{
    private const float InSpeed = 150f, OutSpeed = 250f;

    /// <summary>How much later the closing clip begins than it would have to if it were to end on arrival.</summary>
    private const float LateSeconds = 0.7f;

    private static readonly Vector3 ArrivalLook = new(0f, 220f, 0f);

    /// <summary>The points of the way, from the start to the end.</summary>
    public SceneObject[] WayPoints = [];

    private SceneObject HeroObject;
    private Animation? CharacterAnimation;
    private bool WayIn, StealSuccess;
    private Action? CallBack;

    protected virtual string ClosingClip => WayIn ? "work" : "run_01";

    protected virtual float Speed => WayIn ? InSpeed : OutSpeed;

    public void StartObjectPathing(SceneObject figure, bool isSuccess, bool isWayIn, Action done)
    {
        if (WayPoints.Length == 0)
        {
            done();
            return;
        }
        HeroObject = figure;
        StealSuccess = isSuccess;
        WayIn = isWayIn;
        CallBack = done;
        CharacterAnimation = figure.GetInChildren<Animation>();
        figure.Position = WayPoints[0].Position;
        StartRoutine(StartPathing());
    }

    public void StopObjectPathing()
    {
        StopRoutines();
        if (HeroObject != null && WayPoints.Length > 0)
            HeroObject.Position = WayPoints[^1].Position;
    }

    private IEnumerator StartPathing()
    {
        Play(WayIn ? "run_01" : StealSuccess ? "success" : "failed", ClipWrap.Loop);
        for (var i = 0; i < WayPoints.Length; i++)
            yield return MoveGameObjectToPoint(i);
        HeroObject.Euler = ArrivalLook;
        yield return WaitForAnimation();
        Play("idle_01", ClipWrap.Loop);
        var done = CallBack;
        CallBack = null;
        done?.Invoke();
    }

    private IEnumerator MoveGameObjectToPoint(int index)
    {
        var (start, target) = (HeroObject.Position, WayPoints[index].Position);
        var isFinal = index == WayPoints.Length - 1;
        var total = Vector3.Distance(start, target) / Speed;
        var closing = CharacterAnimation.Alive()?[ClosingClip]?.Length ?? 0f;
        HeroObject.Face(target);
        var isClosing = false;
        for (var elapsed = 0f; elapsed < total;)
        {
            HeroObject.Position = Vector3.Lerp(start, target, elapsed / total);
            elapsed += Clock.Delta;
            if (isFinal && !isClosing && elapsed > total - closing + LateSeconds)
            {
                isClosing = true;
                Play(ClosingClip, ClipWrap.Once);
            }
            yield return null;
        }
        // A clip that is too short for that begins on arrival. Otherwise the looping one would play on, and the wait for its end would never be over.
        if (isFinal && !isClosing)
            Play(ClosingClip, ClipWrap.Once);
    }

    private IEnumerator WaitForAnimation()
    {
        while (CharacterAnimation != null && CharacterAnimation.IsPlaying())
            yield return null;
    }

    private void Play(string clip, ClipWrap wrap)
    {
        if (CharacterAnimation.Alive()?[clip] is not { } played)
            return;
        played.Wrap = wrap;
        CharacterAnimation!.CrossFade(clip);
    }
}
