namespace Shopvane.Engine;

/// <summary>On a field of a table's row: how its attribute differs from others.</summary>
/// <param name="name">The attribute, when it is not called like the field.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ColumnAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;

    /// <summary>Between the entries of a list.</summary>
    public char Separator { get; init; } = ',';

    /// <summary>An absent or empty attribute leaves null.</summary>
    public bool IsOptional { get; init; }
}
