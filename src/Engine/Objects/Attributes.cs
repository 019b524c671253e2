namespace Shopvane.Engine;

/// <summary>The order of a component class in every step: lower runs earlier, 0 is the default.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Marks a method that may be called by its name: by messages, templates, clips, services.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CallableAttribute : Attribute;

/// <summary>
/// On a private field or a property: templates may write it, like a public field.
/// On a class or struct: a record, written inside templates and copied with the object that holds it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>On a public field: no template writes it and no copy takes it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RuntimeAttribute : Attribute;
