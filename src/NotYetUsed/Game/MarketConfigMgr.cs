namespace Shopvane;

/// <summary>Lets the scene set the speed of customers.</summary>
public class MarketConfigMgr : Component
{
    public float Npc_speedRate = 2f;

    public static MarketConfigMgr? instance { get; private set; }

    public override void Start() => instance = this;
}
