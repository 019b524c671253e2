namespace Shopvane;

/// <summary>An event for the listeners at one object of the world.</summary>
public class EntityEvent
{
    public EntityEvent() { }

    public EntityEvent(string name, string value, SceneObject? sender = null) => (Name, Value, Sender) = (name, value, sender);

    /// <summary>What listeners subscribe to.</summary>
    public string Name { get; set; } = "";

    public SceneObject? Sender { get; set; }

    public string Value { get; set; } = "";
}
