namespace Shopvane;

/// <summary>A speed for customers that the scene sets.</summary>
public class MarketConfigMgr : Component
{
    public static MarketConfigMgr? instance { get; private set; }

    public float Npc_speedRate = 2f;

    public override void Start() => instance = this;
}
