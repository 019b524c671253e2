namespace Shopvane;

/// <summary>What designers call the member in the data's texts, where its own name reads badly.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class SpreadsheetColumnName(string name) : Attribute
{
    public string Name { get; } = name;
}
