namespace Shopvane;

/// <summary>
/// The texts of this member are ids of records of these classes, or the names of pictures where the class is
/// <see cref="AtlasSprite"/>; the content build checks that they exist.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RefersTo(params Type[] types) : Attribute
{
    public Type[] Types { get; } = types;
}
