namespace Shopvane;

/// <summary>The number that stands for a record class in the data file.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ProtoDerivedFromData(int tag) : Attribute
{
    public int tag { get; } = tag;
}
