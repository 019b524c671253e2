namespace Shopvane;

/// <summary>A notice to one world object and whoever listens there.</summary>
public class EntityEvent
{
    public EntityEvent() { }

    public EntityEvent(string name, string value, SceneObject? sender = null) => (Name, Value, Sender) = (name, value, sender);

    /// <summary>What listeners ask for.</summary>
    public string Name { get; set; } = "";

    public SceneObject? Sender { get; set; }

    public string Value { get; set; } = "";
}
