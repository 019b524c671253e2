namespace Shopvane;

/// <summary>A rule for the values of a member, which the content build checks.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public abstract class ProtoValidate : Attribute
{
    public abstract bool Eval(object? value);
}
