namespace Shopvane;

/// <summary>Something that a larger storage is built of: how much there is, and how much it takes.</summary>
public class StorageUpgradeRequirementCell : Component
{
    private static readonly Color Enough = Color.Parse("#2F8A24"), Lacking = Color.Parse("#C8322B");

    public Sprite icon;
    public Label quantityLabel;
    public Label? nameLabel;
    public SceneObject checkMark;

    private string itemId = "";

    public void Setup(ProtoInventoryItem item, int needed)
    {
        itemId = item.id;
        var have = InventoryHelper.CountOf(item.id);
        var isMet = have >= needed;
        icon.SetSpriteToFit(item.icon);
        nameLabel.Write(item.GetItemTitle());
        quantityLabel.Text = item.id == InventoryHelper.SoftCurrency ? needed.ToString("N0") : $"{have:N0}/{needed:N0}";
        quantityLabel.color = isMet ? Enough : Lacking;
        checkMark.Active = isMet;
    }

    /// <summary>Where does one get it?</summary>
    [Callable]
    public void OnClick()
    {
        if (TuJianDialog.Knows(itemId))
            TuJianDialog.Open(itemId);
    }
}
