namespace Shopvane;

/// <summary>One thing that a recipe needs, and how much of it the player has.</summary>
public class BuyoutCost : Component
{
    // Which rows show the costs, by their number: one stands in the middle, two stand at the sides.
    private static readonly int[][] SlotsByCount = [[], [1], [0, 2], [0, 1, 2]];

    public Sprite? Icon;
    public Label? NeedNum;
    public Label? OwnNum;
    public Label? ItemName;
    public Color Enough = Color.White;
    public Color Lack = Color.White;

    /// <summary>Shows a recipe in three rows, and cuts off a longer one.</summary>
    public static void Lay(BuyoutCost[] rows, KeyValuePair<string, int>[]? costs)
    {
        costs ??= [];
        foreach (var row in rows)
            row.Owner.Active = false;
        foreach (var (slot, cost) in SlotsByCount[Math.Min(costs.Length, SlotsByCount.Length - 1)].Zip(costs))
            rows.ElementAtOrDefault(slot)?.Setup(cost.Key, cost.Value);
    }

    public void Setup(string id, int needed)
    {
        Owner.Active = true;
        Get<GoToItem>()?.Setup(id);
        var owned = FarmStorageManager.GetItemCount(id);
        Icon.SetSpriteToFit(ItemManager.Instance?.GetItem(id)?.icon);
        NeedNum.Write($"{needed}");
        OwnNum.Write(owned + "/");
        ItemName.Write(WQProtoDatabase.GetDataByTypeAndId<ProtoData>(id)?.GetItemTitle());
        if (OwnNum != null)
            OwnNum.color = owned < needed ? Lack : Enough;
    }
}
