namespace Shopvane;

/// <summary>Writes into the log when its object is drawn: for whoever looks for what covers it.</summary>
public sealed class ShowQueue : Component
{
    public override void Start()
    {
        if (Get<Renderer>() is { material: { } material })
            QxLog.Info($"{material.Shader} {material.Order}");
    }
}
