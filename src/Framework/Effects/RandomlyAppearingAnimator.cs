/*
 * Update runs a state machine: INIT draws a random wait, AWAY lasts until it is over,
 * TRANSITION_IN and TRANSITION_OUT last as long as their clips, and IDLE plays weighted random
 * clips for a random stay. Either transition is skipped if it has no clip. AWAY and IDLE share
 * _endTime as their deadline, and TapEffect works by moving that deadline to the present and
 * running Update at once.
 */
namespace Shopvane;

/// <summary>Makes an animated object come now and then, stay for a while and go again. A tap calls it, or sends it away.</summary>
public sealed class RandomlyAppearingAnimator : Component
{
    private enum State
    {
        /// <summary>
        /// The default value of _state, so the first Update begins here.
        /// </summary>
        INIT = 0,
        AWAY = 1,
        TRANSITION_IN = 2,
        IDLE = 3,
        TRANSITION_OUT = 4,
    }

    /// <summary>The object that appears.</summary>
    public Animation Target;

    public float AwayMinTime = 10f, AwayMaxTime = 30f;

    public Clip? TransitionInAnim;
    public string TransitionInSound = "";
    public float TransitionInSoundDelay;
    public ParticleSystem? TransitionInParticles;

    public float IdleMinTime = 5f, IdleMaxTime = 10f;

    /// <summary>The clips that it plays while it is there. Sounds, particles and weights are listed in the same order.</summary>
    public Clip[] IdleAnims = [];

    public string[] IdleSounds = [];
    public float[] IdleSoundDelays = [];
    public ParticleSystem[] IdleParticles = [];
    public float[] IdleProbability = [];

    public Clip? TransitionOutAnim;
    public string TransitionOutSound = "";
    public float TransitionOutSoundDelay;
    public ParticleSystem? TransitionOutParticles;

    public bool SummonWhenTapped = true, DisperseWhenTapped = true, HideOnAway = true;

    private State _state;
    /// <summary>
    /// The Clock.Time at which AWAY or IDLE is over; the other states don't read it.
    /// </summary>
    private double _endTime;

    public override void Awake()
    {
        if (HideOnAway)
            Target.Owner.Active = false;
    }

    public override void Update()
    {
        switch (_state)
        {
            case State.INIT:
                // Each round draws its own wait: at time 100 with the default range, _endTime
                // lands between 110 and 130.
                GoOn(State.AWAY, AwayMinTime, AwayMaxTime);
                if (HideOnAway)
                    Target.Owner.Active = false;
                break;
            case State.AWAY when Clock.Time >= _endTime:
                // Shown before its clip is started below, since the object has been inactive while
                // away.
                if (HideOnAway)
                    Target.Owner.Active = true;
                if (TransitionInAnim != null)
                    TransitionIn();
                else
                    BeginIdling();
                break;
            case State.TRANSITION_IN when !Target.IsPlaying():
                BeginIdling();
                break;
            // Has to stand before the next IDLE case, which tests no time and would end the stay
            // early. Until the deadline, each finished clip is followed by a new pick.
            case State.IDLE when Clock.Time < _endTime:
                if (!Target.IsPlaying())
                    SelectIdle();
                break;
            // An object that no tap can send away finishes its clip first.
            case State.IDLE when DisperseWhenTapped || !Target.IsPlaying():
                // Without an outgoing clip it returns to INIT, and the next Update hides it and
                // draws a new wait.
                if (TransitionOutAnim != null)
                    TransitionOut();
                else
                    _state = State.INIT;
                break;
            case State.TRANSITION_OUT when !Target.IsPlaying():
                _state = State.INIT;
                break;
        }
    }

    public void TapEffect()
    {
        if (!(_state == State.IDLE && DisperseWhenTapped || _state == State.AWAY && SummonWhenTapped))
            return;
        // The deadline is now reached, so the waiting case no longer matches and Update leaves the
        // state in this same call.
        _endTime = Clock.Time;
        Update();
    }

    private void BeginIdling()
    {
        SelectIdle();
        GoOn(State.IDLE, IdleMinTime, IdleMaxTime);
    }

    private void SelectIdle()
    {
        // With no clips it just stands there until the stay is over.
        if (IdleAnims.Length == 0)
            return;
        var i = Weighted.PickIndex(IdleAnims.Length, IdleProbability);
        // The lists may be shorter than IdleAnims: a missing entry gives null or a delay of 0, and
        // Show then leaves out that sound or effect.
        Show(IdleAnims[i], fade: true, IdleSounds.ElementAtOrDefault(i), IdleSoundDelays.ElementAtOrDefault(i), IdleParticles.ElementAtOrDefault(i));
    }

    private void TransitionIn()
    {
        Show(TransitionInAnim!, fade: false, TransitionInSound, TransitionInSoundDelay, TransitionInParticles);
        _state = State.TRANSITION_IN;
    }

    private void TransitionOut()
    {
        Show(TransitionOutAnim!, fade: true, TransitionOutSound, TransitionOutSoundDelay, TransitionOutParticles);
        _state = State.TRANSITION_OUT;
    }

    private void Show(Clip clip, bool fade, string? sound, float soundDelay, ParticleSystem? particles)
    {
        Target.PlayOnce(clip, fade ? Animation.StandardFade : 0f);
        if (!string.IsNullOrEmpty(sound))
            WQSoundManager.Instance?.QueueSoundEvent(sound, soundDelay, Owner.Position);
        if (particles != null)
            particles.Play();
    }

    private void GoOn(State state, float least, float most) => (_state, _endTime) = (state, Clock.Time + Rng.Range(least, most));
}
