namespace Shopvane;

/// <summary>Has no place in the override classes through which designers change records outside the data files.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Property | AttributeTargets.Field, Inherited = false)]
public sealed class ProtoSkipOverrideCodeGenAttribute : Attribute;
