namespace Shopvane;

/// <summary>
/// The texts of this member are ids of records of these classes, or names of pictures, templates, sounds or scripted actions where the class is
/// <see cref="AtlasSprite"/>, <see cref="SceneObject"/>, <see cref="SoundClip"/> or <see cref="WQProtoAction"/>; the content build checks that they exist.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RefersTo(params Type[] types) : Attribute
{
    public Type[] Types { get; } = types;
}
