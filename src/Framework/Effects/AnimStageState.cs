namespace Shopvane;

/// <summary>A stage of an animated object: it plays one clip, drawn by weight, or all of them in their order.</summary>
public sealed class AnimStageState : Component
{
    public Clip[] Anims = [];
    public float[] AnimProbability = [];

    /// <summary>The stages that may follow; if there are none, this one repeats.</summary>
    public AnimStageState[] NextState = [];

    public float[] NextStateProbability = [];

    /// <summary>The sound of each clip. Delays and particles are listed in the same order.</summary>
    public string[] Sounds = [];

    public float[] SoundDelays = [];
    public ParticleSystem[] Particles = [];

    public bool PlayAsSequence;

    private Animation? _animTarget;
    private int _animIndex;

    /// <param name="player">Plays the clips.</param>
    /// <param name="randomStart">Whether to begin somewhere within the first clip, so that copies don't move in step.</param>
    public void EnterState(Animation player, bool randomStart = false)
    {
        _animTarget = Anims.Length > 0 ? player : null;
        _animIndex = PlayAsSequence ? 0 : Weighted.PickIndex(Anims.Length, AnimProbability, 1f);
        if (PlayAnim() && randomStart)
            player[Anims[_animIndex].Name]!.NormalizedTime = Rng.Range(0f, 1f);
    }

    /// <summary>False once the stage is over.</summary>
    public bool UpdateState()
    {
        if (_animTarget == null)
            return false;
        if (_animTarget.IsPlaying())
            return true;
        _animIndex++;
        return PlayAsSequence && PlayAnim();
    }

    public AnimStageState? ChooseNextState() => NextState.Length == 0 ? this : NextState[Weighted.PickIndex(NextState.Length, NextStateProbability, 1f)];

    public void ExitState() => _animTarget = null;

    private bool PlayAnim()
    {
        if (_animTarget == null || _animIndex >= Anims.Length)
            return false;
        _animTarget.PlayOnce(Anims[_animIndex]);
        if (Sounds.ElementAtOrDefault(_animIndex) is { Length: > 0 } sound)
            WQSoundManager.Instance?.QueueSoundEvent(sound, SoundDelays.ElementAtOrDefault(_animIndex), Owner.Position);
        if (Particles.ElementAtOrDefault(_animIndex) is { } particles)
            particles.Play();
        return true;
    }
}
