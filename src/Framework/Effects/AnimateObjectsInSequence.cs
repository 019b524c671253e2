namespace Shopvane;

/// <summary>Animates several objects in turn, again and again.</summary>
public sealed class AnimateObjectsInSequence : Component
{
    public Animation[] Animations = [];

    /// <summary>Seconds until the next object takes over.</summary>
    public float interval = 2f;

    public override void OnEnable() => StartRoutine(PlayAnimationsInSequence());

    private IEnumerator PlayAnimationsInSequence()
    {
        for (var i = 0; Animations.Length > 0; i = (i + 1) % Animations.Length)
        {
            Animations[i].Play();
            yield return Wait.Seconds(interval);
            Animations[i].Stop();
        }
    }
}
