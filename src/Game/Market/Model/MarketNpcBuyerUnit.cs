using System.Globalization;

namespace Shopvane;

/// <summary>A customer as the market was left.</summary>
public class MarketNpcBuyerUnit
{
    public int IntanceID = -1;
    public int target_shelf_Id = -1;
    public int target_goods_Id = -1;
    public int star = -1;
    public int buyed_goods_Amound = -1;

    /// <summary>The template of the figure.</summary>
    public string roleBuyerPrefabStr = "";

    /// <summary>The waypoint that the customer was walking to.</summary>
    public string quitWayPoint = "";

    public BuyState buyerState;
    public Vector3 localPos;
    public bool hasPay;

    /// <summary>How a customer stands in the market now.</summary>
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
        if (buyer.targetShelf != null && buyer.targetBuy is not null)
            (unit.target_shelf_Id, unit.target_goods_Id) = (buyer.targetShelf.shelfId, buyer.targetBuy.id);
        return unit;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "IntanceID", IntanceID },
        { "sold_shelf_Id", target_shelf_Id },
        { "sold_goods_Id", target_goods_Id },
        { "star", star },
        { "buyed_goods_Amound", buyed_goods_Amound },
        { "roleBuyerPrefabStr", roleBuyerPrefabStr },
        { "quitWayPoint", quitWayPoint },
        { "buyerState", (int)buyerState },
        { "localPos", string.Create(CultureInfo.InvariantCulture, $"{localPos.X},{localPos.Y},{localPos.Z}") },
        { "hasPay", hasPay },
    };

    public static MarketNpcBuyerUnit Load(OrderedMap saved) => new()
    {
        IntanceID = SavedValue.Read(saved, "IntanceID", -1),
        target_shelf_Id = SavedValue.Read(saved, "sold_shelf_Id", -1),
        target_goods_Id = SavedValue.Read(saved, "sold_goods_Id", -1),
        star = SavedValue.Read(saved, "star", -1),
        buyed_goods_Amound = SavedValue.Read(saved, "buyed_goods_Amound", 0),
        roleBuyerPrefabStr = SavedValue.Read(saved, "roleBuyerPrefabStr", ""),
        quitWayPoint = SavedValue.Read(saved, "quitWayPoint", ""),
        buyerState = (BuyState)SavedValue.Read(saved, "buyerState", (int)BuyState.BuyerGotoBuy),
        localPos = ReadPosition(SavedValue.Read(saved, "localPos", "")),
        hasPay = SavedValue.Read(saved, "hasPay", false),
    };

    private static Vector3 ReadPosition(string text)
    {
        var parts = text.Split(',');
        return parts.Length == 3 && Number(parts[0], out var x) && Number(parts[1], out var y) && Number(parts[2], out var z)
            ? new Vector3(x, y, z)
            : Vector3.Zero;

        static bool Number(string part, out float value) => float.TryParse(part, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
    }
}
