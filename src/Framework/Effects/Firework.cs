/*
 * A coroutine snaps the picture to a small, opaque start, tweens it up to full size, then fades it
 * out. Start launches it and Again restarts it, delay included.
 */
namespace Shopvane;

/// <summary>A rocket that bursts again and again, for a few seconds.</summary>
public class Firework : Component
{
    private const float Seconds = 3f;
    private const float BurstSeconds = 0.35f;
    private const float FadeSeconds = 0.4f;

    public Sprite picture;

    /// <summary>Seconds before the first burst.</summary>
    public float delay;

    private Vector3 size;

    public override void Awake()
    {
        picture.Alpha = 0f;
        // Read before any burst shrinks the object, because each burst scales up to this size.
        size = picture.Owner.LocalScale;
    }

    public override void Start() => StartRoutine(Burst());

    public void Again()
    {
        StopRoutines();
        StartRoutine(Burst());
    }

    private IEnumerator Burst()
    {
        yield return Wait.RealSeconds(delay);
        // A round takes 0.35 + 0.4 + 0.5 = 1.25 seconds, so left runs through 3, 1.75 and 0.5:
        // three bursts.
        for (var left = Seconds; left > 0f; left -= BurstSeconds + FadeSeconds + 0.5f)
        {
            picture.Owner.LocalScale = size * 0.2f;
            picture.Alpha = 1f;
            Tween.Scale(picture.Owner, size, BurstSeconds).InRealTime();
            yield return Wait.RealSeconds(BurstSeconds);
            Tween.Alpha(picture, 0f, FadeSeconds).InRealTime();
            yield return Wait.RealSeconds(FadeSeconds + 0.5f);
        }
    }
}
