namespace Shopvane;

/// <summary>Logs the shader and the drawing order of its object, to find out what covers it.</summary>
public sealed class ShowQueue : Component
{
    public override void Start()
    {
        if (Get<Renderer>() is { material: { } material })
            QxLog.Info($"{material.Shader} {material.Order}");
    }
}
