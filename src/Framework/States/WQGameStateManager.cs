namespace Shopvane;

/// <summary>The stack of game states. The one on top shows its HUD and gets the gestures.</summary>
public class WQGameStateManager : Component
{
    private static bool isQuitting;

    /// <summary>The state at the bottom of the stack.</summary>
    public WQGameState? defaultGameState;

    private readonly Stack<WQGameState> _gameStates = new();

    public static WQGameStateManager? Instance { get; private set; }

    public WQGameState? CurrentState => _gameStates.TryPeek(out var top) ? top : null;

    public override void Attached()
    {
        if (GetType() == typeof(WQGameStateManager))
            Instance = this;
    }

    public override void OnApplicationQuit() => isQuitting = true;

    public bool IsStateInStack(WQGameState gameState) => _gameStates.Contains(gameState);

    /// <summary>Returns the state, or null while the game quits.</summary>
    public WQGameState? PushGameState(WQGameState gameState)
    {
        if (isQuitting)
            return null;
        if (_gameStates.Count == 0 && defaultGameState != null && defaultGameState != gameState)
        {
            _gameStates.Push(defaultGameState);
            defaultGameState.OnEnterState();
        }
        if (CurrentState != null)
            CurrentState.OnExitState();
        _gameStates.Push(gameState);
        gameState.OnEnterState();
        Listen(gameState);
        return gameState;
    }

    public T? PushGameState<T>() where T : WQGameState, new() => (T?)PushGameState(Owner.Add<T>());

    public void PushDefaultGameState()
    {
        if (defaultGameState != null && _gameStates.Count == 0)
            PushGameState(defaultGameState);
    }

    /// <summary>Returns the popped state, or null while the game quits.</summary>
    public WQGameState? PopGameState()
    {
        if (isQuitting)
            return null;
        var popped = _gameStates.Pop();
        popped.OnExitState();
        if (!popped.isPersistent)
            Destroy(popped);
        if (CurrentState != null)
        {
            CurrentState.OnEnterState();
            Listen(CurrentState);
        }
        return popped;
    }

    /// <summary>Pops a state, but only if it is the current one.</summary>
    public WQGameState? PopGameState(WQGameState state) => ReferenceEquals(CurrentState, state) ? PopGameState() : null;

    /// <summary>Removes a state from anywhere in the stack. Null when it isn't there.</summary>
    public WQGameState? RemoveStateFromStack(WQGameState state)
    {
        if (ReferenceEquals(CurrentState, state))
            return PopGameState();
        if (!_gameStates.Contains(state))
            return null;
        var others = _gameStates.Where(s => !ReferenceEquals(s, state)).Reverse().ToArray();
        _gameStates.Clear();
        foreach (var other in others)
            _gameStates.Push(other);
        state.OnExitState();
        return state;
    }

    private static void Listen(WQGameState state)
    {
        if (WQTouchManager.Instance != null)
            WQTouchManager.Instance.CurrentListener = state;
    }
}
