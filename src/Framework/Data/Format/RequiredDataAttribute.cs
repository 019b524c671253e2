namespace Shopvane;

/// <summary>Marks a member that every record must have; the content build reports those without it.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RequiredDataAttribute : Attribute;
