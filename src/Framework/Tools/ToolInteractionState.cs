namespace Shopvane;

public enum ToolInteractionState
{
    unknown,

    /// <summary>The tool has been used.</summary>
    inactive,

    /// <summary>The tool waits over its target.</summary>
    idle,

    /// <summary>The player is holding the tool.</summary>
    active,
}
