namespace Shopvane;

/// <summary>
/// The texts of this member are ids of records of these classes; the content build checks that they exist. Other classes stand for names:
/// <see cref="AtlasSprite"/> for those of pictures, <see cref="SceneObject"/> of templates, <see cref="WQDialog"/> of windows, <see cref="SoundClip"/> of
/// sounds, <see cref="WQProtoAction"/> of scripted actions, and <see cref="Label"/> of texts in the package Dialogs.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RefersTo(params Type[] types) : Attribute
{
    public Type[] Types { get; } = types;
}
