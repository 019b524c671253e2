namespace Shopvane;

/// <summary>What the market shows while snow lies on the farm, and what it shows instead in the other seasons.</summary>
public sealed class Seasons : Component
{
    public SceneObject[] summer = [], winter = [];

    public override void Start()
    {
        foreach (var one in summer)
            one.Active = !SnowPlay.IsSnowy;
        foreach (var one in winter)
            one.Active = SnowPlay.IsSnowy;
    }
}
