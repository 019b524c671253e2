namespace Shopvane.Engine;

/// <summary>Something loaded from the content, such as a font or a sound. Copies of an object share its assets.</summary>
public abstract class Asset : EngineObject
{
    /// <summary>The path that this was loaded from.</summary>
    public string AssetPath { get; set; } = "";

    public override string ToString() => $"{GetType().Name} {AssetPath}";
}
