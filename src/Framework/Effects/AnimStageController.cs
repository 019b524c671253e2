namespace Shopvane;

/// <summary>Takes an animated object from one <see cref="AnimStageState"/> to the next.</summary>
public sealed class AnimStageController : Component
{
    public AnimStageState? InitialState;

    public Animation? Target;

    public bool RandomStart;

    private AnimStageState? _currentState;
    private bool _stopRunning;

    public override void OnEnable()
    {
        if (_currentState != null || Target == null)
            return;
        _stopRunning = false;
        Target.Stop();
        _currentState = InitialState;
        if (_currentState != null)
            _currentState.EnterState(Target, RandomStart);
    }

    public override void OnDisable()
    {
        if (_currentState != null)
            _currentState.ExitState();
        _currentState = null;
        if (Target != null)
            Target.Stop();
    }

    public override void Update()
    {
        if (_currentState != null && !_currentState.UpdateState())
            GoTo(_stopRunning ? null : _currentState.ChooseNextState());
    }

    /// <summary>Leaves the current stage at once; null ends the whole sequence.</summary>
    public void GoTo(AnimStageState? next)
    {
        if (_currentState != null)
            _currentState.ExitState();
        _currentState = next;
        if (_currentState != null && Target != null)
            _currentState.EnterState(Target);
    }

    /// <summary>Starts over with a model that has just been loaded.</summary>
    public void Setup(Animation player)
    {
        OnDisable();
        Target = player;
        OnEnable();
    }

    public bool IsIn(AnimStageState stage) => _currentState == stage;

    public bool IsRunning() => _currentState != null;

    /// <summary>Ends the sequence after the current stage.</summary>
    public void StopRunning() => _stopRunning = true;
}
