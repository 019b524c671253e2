namespace Shopvane;

/// <summary>An object's own reaction to a tap, instead of being squashed.</summary>
public abstract class TapReactionBehaviour : Component
{
    /// <summary>Whether there is something to play.</summary>
    public abstract bool existsEffect();

    public abstract bool PlayEffect();
}
