namespace Shopvane;

/// <summary>Goods for the back field. They are pale if the field doesn't take them yet.</summary>
public class ZaduZorudCard : Component
{
    public Label nameLabel, amountLabel;
    public Sprite icon;
    public SceneObject chosen;

    private ZaduZorudDialog dialog;

    public ProtoInventoryItem Item { get; private set; }

    public void Setup(ZaduZorudDialog truck, ProtoInventoryItem item, int left)
    {
        (dialog, Item, Owner.Name) = (truck, item, item.id);
        nameLabel.Text = item.GetItemTitle();
        amountLabel.Text = $"×{left}";
        icon.SetSpriteToFit(item.icon);
        icon.gray = !ZaduZorudManager.Instance!.IsAvailableOnWeb(item);
        Selected(false);
    }

    public void Selected(bool isSelected) => chosen.Active = isSelected;

    [Callable]
    public void OnClick()
    {
        if (ZaduZorudManager.Instance!.IsAvailableOnWeb(Item))
        {
            dialog.Choose(this);
            return;
        }
        var notice = VLoc.T2("Dialogs", "zaduzorud_disabled_on_web", "itemName", Item.GetItemTitle(), "levelNum", Item.levelUnlock) ?? "";
        ToasterHelper.ShowInfoToaster(notice, 4f, customIcon: Item.icon ?? "");
    }
}
