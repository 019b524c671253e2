namespace Shopvane;

/// <summary>Trees and hedges under its object are white with frost while snow lies.</summary>
public sealed class Frost : DrawGroup
{
    private static readonly ColorEffect White = new(0.35f, 0f, new Color(0.2f, 0.24f, 0.28f, 0f));

    public override float GroupAlpha => 1f;

    public override ColorEffect Effect => SnowPlay.IsSnowy ? White : ColorEffect.None;
}
