namespace Shopvane;

/// <summary>Marks a member that is stored in the data file, and gives its number there.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class ProtoMember(int number) : Attribute
{
    public int Number { get; } = number;
}
