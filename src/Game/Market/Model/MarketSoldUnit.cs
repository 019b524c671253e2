namespace Shopvane;

/// <summary>Goods that a customer has taken from a shelf and not paid yet.</summary>
public class MarketSoldUnit : SavedRecord
{
    /// <summary>The customer of an earlier run, who is gone.</summary>
    public const int Nobody = -1;

    public int IntanceID = Nobody;
    public int sold_shelf_Id = -1;
    public int sold_goods_Id = -1;
    public int sold_goods_Amound;
    public int star = -1;

    /// <summary>The coins are with the player already; praise and energy still follow. Such a unit is not saved.</summary>
    public bool isCoinPaid;

    /// <summary>The customer has paid while the player was elsewhere: the money lies at the till.</summary>
    public bool isAtTill;

    public MarketSoldUnit() { }

    /// <param name="instanceId">The customer.</param>
    /// <param name="starId">The star who buys; -1 for everybody else.</param>
    public MarketSoldUnit(int instanceId, int shelfId, int goodsId, int amount, int starId)
    {
        IntanceID = instanceId;
        sold_shelf_Id = shelfId;
        sold_goods_Id = goodsId;
        sold_goods_Amound = amount;
        star = starId;
    }

    protected override void Exchange(SavedFields fields)
    {
        IntanceID = fields.Value("IntanceID", IntanceID, Nobody);
        sold_shelf_Id = fields.Value("sold_shelf_Id", sold_shelf_Id);
        sold_goods_Id = fields.Value("sold_goods_Id", sold_goods_Id);
        sold_goods_Amound = fields.Value("sold_goods_Amound", sold_goods_Amound);
        star = fields.Value("star", star, -1);
        isAtTill = fields.Value("isAtTill", isAtTill);
    }
}
