namespace Shopvane;

/// <summary>Celebrities who visit the market. None come yet.</summary>
public class MarketStarNpcManager : Component
{
    public static MarketStarNpcManager? Instance { get; private set; }

    /// <summary>A star's purchase that was not paid before the market closed.</summary>
    public void FallbackStarBuy(MarketSoldUnit unit) => Log.Info($"Star {unit.star} still owes for {unit.sold_goods_Amound} of goods {unit.sold_goods_Id}");

    public int getNpcLevel(int id) => 0;

    public override void Awake() => Instance = this;
}
