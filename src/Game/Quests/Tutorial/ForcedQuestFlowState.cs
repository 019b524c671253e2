namespace Shopvane;

/// <summary>Lets the player touch only what the tutorial wants. The tutorial never enters it yet.</summary>
public class ForcedQuestFlowState : WQGameState
{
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
