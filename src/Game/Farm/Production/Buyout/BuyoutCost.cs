namespace Shopvane;

/// <summary>One thing that a recipe needs, and how much of it the player has.</summary>
public class BuyoutCost : Component
{
    public Sprite? Icon;
    public Label? NeedNum;
    public Label? OwnNum;
    public Label? ItemName;
    public Color Enough = Color.White;
    public Color Lack = Color.White;

    public void Setup(string id, int needed)
    {
        Owner.Active = true;
        var owned = FarmStorageManager.GetItemCount(id);
        Icon.SetSpriteToFit(ItemManager.Instance?.GetItem(id)?.icon);
        NeedNum.Write(needed.ToString());
        OwnNum.Write(owned + "/");
        ItemName.Write(WQProtoDatabase.GetDataByTypeAndId<ProtoData>(id)?.GetItemTitle());
        if (OwnNum != null)
            OwnNum.color = owned < needed ? Lack : Enough;
    }
}
