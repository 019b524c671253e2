namespace Shopvane;

/// <summary>Goods in a storage, and how many there are.</summary>
public class StorageCard : Component
{
    public Sprite icon;
    public Label TitleLabel;
    public Label AmountLabel;
    public SceneObject? Selected;

    /// <summary>Throws the goods away. Only shown when the storage is nearly full.</summary>
    public SceneObject? closeButton;

    [Runtime] public ProtoInventoryItem? Item { get; private set; }

    protected int Amount { get; private set; }

    protected FarmStorageType Type { get; private set; }

    protected StorageDialog? Dialog => GetInParents<StorageDialog>();

    public virtual void SetItem(ProtoInventoryItem item, int amount, FarmStorageType type)
    {
        (Item, Amount, Type) = (item, amount, type);
        icon.SetSpriteToFit(item.icon);
        icon.gray = amount == 0;
        TitleLabel.Text = item.GetItemTitle();
        AmountLabel.Text = "×" + amount;
        closeButton.Show(amount > 0 && Dialog is { AllowItemRemoval: true } && FarmStorageManager.IsNearlyFull(type));
    }

    [Callable]
    public void OnClick()
    {
        if (Item is not { } item || Amount == 0 || Dialog is not { } dialog)
            return;
        dialog.OnItemCardShowSelected(this);
        dialog.OverrideAction?.Invoke(item.id);
    }

    [Callable]
    public void OnCloseButtonClick()
    {
        if (Item is not { } item)
            return;
        // Goods that come while the player is asked are kept.
        var (amount, type) = (Amount, Type);
        Question.Ask(
            VLoc.T2("Dialogs", "VaultDelete_Title", "item", item.GetItemTitle()) ?? "",
            VLoc.T2("Dialogs", "VaultDelete_Description", "amount", amount, "item", item.GetItemNameToken(amount)) ?? "",
            () => OnConfirmDelete(item.id, amount, type), "VaultDelete_Confirm", item.icon, isLoss: true);
    }

    private static void OnConfirmDelete(string item, int amount, FarmStorageType type)
    {
        if (FarmStorageManager.TakeOut(type, item, amount, "StorageDelete"))
            WQGameNotifications.RaiseStorageDeleteResource(type, item, amount);
    }
}
