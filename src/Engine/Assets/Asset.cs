namespace Shopvane.Engine;

/// <summary>What comes ready-made from the content: copies of objects share it.</summary>
public abstract class Asset : EngineObject
{
    /// <summary>The path it was loaded by, for logs.</summary>
    public string AssetPath { get; set; } = "";

    public override string ToString() => $"{GetType().Name} {AssetPath}";
}
