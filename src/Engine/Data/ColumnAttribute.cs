namespace Shopvane.Engine;

/// <summary>Tells how the XML attribute for a field of a table row is named and written, where that isn't the default.</summary>
/// <param name="name">The attribute's name, when it isn't the field's.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ColumnAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;

    /// <summary>Separates the entries of a list.</summary>
    public char Separator { get; init; } = ',';

    /// <summary>An absent or empty attribute leaves null.</summary>
    public bool IsOptional { get; init; }
}
