/*
 * Takes a snapshot of a customer for the save. Of copies the live customer into plain values, with
 * -1 or empty text where there is nothing to record, and Exchange passes those values through the
 * saved fields. The position travels as one text, which ReadPosition turns back into a vector.
 */
using System.Globalization;

namespace Shopvane;

/// <summary>A customer at the moment when the market was saved.</summary>
public class MarketNpcBuyerUnit : SavedRecord
{
    public int IntanceID = -1;
    public int target_shelf_Id = -1;
    public int target_goods_Id = -1;
    public int star = -1;
    public int buyed_goods_Amound = -1;

    /// <summary>The template of the figure.</summary>
    public string roleBuyerPrefabStr = "";

    /// <summary>The last waypoint that the customer had reached.</summary>
    public string quitWayPoint = "";

    public BuyState buyerState;
    public Vector3 localPos;
    public bool hasPay;

    /// <summary>Records what a customer is doing now.</summary>
    public static MarketNpcBuyerUnit Of(MarketNpcBuyer buyer)
    {
        var unit = new MarketNpcBuyerUnit
        {
            IntanceID = buyer.Id,
            roleBuyerPrefabStr = buyer.RoleBuyerPrefab ?? "",
            quitWayPoint = buyer.currentPoint == null ? "" : buyer.currentPoint.Owner.Name,
            localPos = buyer.Owner.LocalPosition,
            buyerState = buyer.cur_State?.state ?? BuyState.Null,
            hasPay = buyer.hasPay,
        };
        // Both ids are set together or both stay -1, so a shelf is never recorded without its
        // goods.
        if (buyer.targetShelf != null && buyer.targetBuy is not null)
            (unit.target_shelf_Id, unit.target_goods_Id) = (buyer.targetShelf.shelfId, buyer.targetBuy.id);
        return unit;
    }

    protected override void Exchange(SavedFields fields)
    {
        IntanceID = fields.Value("IntanceID", IntanceID, -1);
        // The key in the save differs from the field's name here and in the next line; changing
        // the key would lose touch with existing saves.
        target_shelf_Id = fields.Value("sold_shelf_Id", target_shelf_Id, -1);
        target_goods_Id = fields.Value("sold_goods_Id", target_goods_Id, -1);
        star = fields.Value("star", star, -1);
        buyed_goods_Amound = fields.Value("buyed_goods_Amound", buyed_goods_Amound);
        roleBuyerPrefabStr = fields.Value("roleBuyerPrefabStr", roleBuyerPrefabStr);
        quitWayPoint = fields.Value("quitWayPoint", quitWayPoint);
        buyerState = (BuyState)fields.Value("buyerState", (int)buyerState, (int)BuyState.BuyerGotoBuy);
        // The invariant culture keeps the decimal point a point. With a decimal comma, 1.5 would
        // add a separator and the text would no longer split into three parts.
        localPos = ReadPosition(fields.Value("localPos", string.Create(CultureInfo.InvariantCulture, $"{localPos.X},{localPos.Y},{localPos.Z}")));
        hasPay = fields.Value("hasPay", hasPay);
    }

    /// <summary>
    /// Accepts exactly three finite numbers, so "1.5,0,-2" gives (1.5, 0, -2). Text with a missing,
    /// unreadable or infinite part gives the zero vector as a whole, not a partly filled one.
    /// </summary>
    private static Vector3 ReadPosition(string text)
    {
        var parts = text.Split(',');
        return parts.Length == 3 && Number(parts[0], out var x) && Number(parts[1], out var y) && Number(parts[2], out var z)
            ? new Vector3(x, y, z)
            : Vector3.Zero;

        static bool Number(string part, out float value) => float.TryParse(part, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
    }
}
