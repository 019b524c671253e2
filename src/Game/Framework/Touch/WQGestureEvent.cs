namespace Shopvane;

/// <summary>What the player does with fingers over the world. Listeners test its class.</summary>
public abstract class WQGestureEvent
{
    public abstract GesturePhase Phase { get; }

    /// <summary>In pixels of the screen.</summary>
    public abstract Vector2 Position { get; }

    public abstract int TouchCount { get; }
}
