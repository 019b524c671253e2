namespace Shopvane;

/// <summary>The game state that lets the player touch only what the tutorial wants. The tutorial never enters it yet.</summary>
public class ForcedQuestFlowState
{
    public static ForcedQuestFlowState? Instance => null;

    /// <summary>Run once when the forced step is satisfied.</summary>
    public static Action? callback;

    /// <summary>The player did what the tutorial waited for.</summary>
    public static void ActionSatisfied()
    {
        var next = callback;
        callback = null;
        next?.Invoke();
    }
}
