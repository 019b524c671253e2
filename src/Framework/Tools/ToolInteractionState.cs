namespace Shopvane;

public enum ToolInteractionState
{
    unknown,

    /// <summary>It has been used.</summary>
    inactive,

    /// <summary>It waits over its target.</summary>
    idle,

    /// <summary>The player holds it.</summary>
    active,
}
