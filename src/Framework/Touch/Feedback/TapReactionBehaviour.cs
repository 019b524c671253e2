namespace Shopvane;

/// <summary>An object's own answer to a tap, in place of the squash.</summary>
public abstract class TapReactionBehaviour : Component
{
    /// <summary>There is something to play.</summary>
    public abstract bool existsEffect();

    public abstract bool PlayEffect();
}
