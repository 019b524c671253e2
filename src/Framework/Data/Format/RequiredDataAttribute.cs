namespace Shopvane;

/// <summary>The data must give this member; the content build says where it doesn't.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RequiredDataAttribute : Attribute;
