namespace Shopvane;

/// <summary>A member that the data file holds, and its number there.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class ProtoMember(int number) : Attribute
{
    public int Number { get; } = number;
}
