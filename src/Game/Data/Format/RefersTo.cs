namespace Shopvane;

/// <summary>The texts of this member are ids of records of these classes; the content build checks that they exist.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RefersTo(params Type[] types) : Attribute
{
    public Type[] Types { get; } = types;
}
