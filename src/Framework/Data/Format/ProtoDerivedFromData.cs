namespace Shopvane;

/// <summary>The number under which a record class stands in the data file, in place of its base.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ProtoDerivedFromData(int tag) : Attribute
{
    public int tag { get; } = tag;
}
