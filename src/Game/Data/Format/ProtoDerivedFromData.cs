namespace Shopvane;

/// <summary>The number under which a record class stands in the data file, in place of its base.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ProtoDerivedFromData(int tag, Type? baseType = null) : Attribute
{
    public int tag { get; } = tag;

    public Type baseType { get; } = baseType ?? typeof(ProtoData);
}
