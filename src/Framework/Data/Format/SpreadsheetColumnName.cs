namespace Shopvane;

/// <summary>The designers' name for a member whose own name reads badly.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class SpreadsheetColumnName(string name) : Attribute
{
    public string Name { get; } = name;
}
