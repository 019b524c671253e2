namespace Shopvane;

/// <summary>Goods that a customer has taken from a shelf and not paid for yet.</summary>
public class MarketSoldUnit : SavedRecord
{
    /// <summary>Stands for a customer of an earlier run of the game, who is gone.</summary>
    public const int Nobody = -1;

    public int IntanceID = Nobody;
    public int sold_shelf_Id = -1;
    public int sold_goods_Id = -1;
    public int sold_goods_Amound;
    public int star = -1;

    /// <summary>Whether the player already has the coins, so that only praise and energy are missing. Such a unit is not saved.</summary>
    public bool isCoinPaid;

    /// <summary>Whether the customer has opened the purse. The coins come out of it a moment later.</summary>
    public bool isPaying;

    /// <summary>Whether the customer paid while the player was elsewhere. The money then waits at the till.</summary>
    public bool isAtTill;

    public MarketSoldUnit() { }

    /// <param name="instanceId">The id of the customer.</param>
    /// <param name="starId">The star who buys; -1 for everybody else.</param>
    public MarketSoldUnit(int instanceId, int shelfId, int goodsId, int amount, int starId)
    {
        IntanceID = instanceId;
        sold_shelf_Id = shelfId;
        sold_goods_Id = goodsId;
        sold_goods_Amound = amount;
        star = starId;
    }

    /// <summary>A star who leaves before she has paid gives it back.</summary>
    public bool IsOnlyCarried => star >= 0 && !isAtTill && !isPaying;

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
