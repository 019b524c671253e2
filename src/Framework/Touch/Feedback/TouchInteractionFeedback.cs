namespace Shopvane;

/// <summary>Shows the reaction to a tap that was handled: the object's own reaction or a short squash, its sound, and sparks at the finger.</summary>
public class TouchInteractionFeedback : Component
{
    private const float AnnouncedSeconds = 2f;

    /// <summary>The current scale of the tapped object, which the clip "TouchFeedback" changes.</summary>
    public Vector2 DeformScale = Vector2.One;

    public ParticleSystem? FingerParticle;

    private SceneObject? _target;
    private Vector3 _oldScale;

    public void PlayEffect(Vector2 screenPosition, SceneObject? target)
    {
        if (target == null)
            return;
        var reaction = target.Get<TapReactionBehaviour>();
        if (reaction != null && reaction.existsEffect())
        {
            reaction.PlayEffect();
            Announce(target);
        }
        else if (target.Tag != "NoTapReaction")
        {
            Announce(target);
            PlaySimpleDeformationEffect(target);
        }
        target.Get<TapReactionSound>()?.PlaySound();
        foreach (var visitor in target.GetAll<RandomlyAppearingAnimator>())
            visitor.TapEffect();
        if (FingerParticle == null || Camera.Showing("UI") is not { } ui)
            return;
        FingerParticle.Owner.Position = ui.ScreenToWorld(new Vector3(screenPosition, 0f)) with { Z = 0f };
        FingerParticle.Play();
    }

    public void PlaySimpleDeformationEffect(SceneObject target)
    {
        AnimationEnded();
        (_target, _oldScale) = (target, target.LocalScale);
        if (Get<Animation>() is { } player)
        {
            player.Stop();
            player.Play("TouchFeedback");
        }
    }

    /// <summary>Called by the clip at its end.</summary>
    [Callable]
    public void AnimationEnded()
    {
        if (_target != null)
            _target.LocalScale = _oldScale;
        _target = null;
    }

    public override void LateUpdate()
    {
        if (_target != null && Get<Animation>() is { } player && player.IsPlaying())
            _target.LocalScale = _oldScale * new Vector3(DeformScale, 1f);
    }

    private static void Announce(SceneObject target) =>
        target.Get<EventComponent>()?.FireEvent(RBAnimationEvent.CreateEvent(RBAnimationEvent.ANIMATION_BEGIN_EVENT, AnnouncedSeconds));
}
