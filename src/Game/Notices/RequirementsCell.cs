namespace Shopvane;

/// <summary>Something that is needed: how much of it the player has, and the price of the rest.</summary>
public class RequirementsCell : Component
{
    public Sprite? Icon;
    public Label? NameLabel;
    public Label? PriceLabel;

    /// <summary>The parent of the label that tells how much there is and how much is needed.</summary>
    public SceneObject? AmountLabel;

    public SceneObject? BuyButtonGroup;

    /// <summary>Shown when there is enough.</summary>
    public SceneObject? Check;

    public WQDisabledButton? Backgrounds;
    public WQButtonCallDelegate? Button;

    /// <summary>The smallest width of the picture.</summary>
    public float MinimumWidth = 111f;

    /// <summary>The dialog to close before the item's details open.</summary>
    [Runtime]
    public SceneObject? CraftingDialog;

    /// <summary>Called when the item's details close, to lead back.</summary>
    [Runtime]
    public Action? RestoreCallback;

    private string _itemId = "", _theItemName = "";
    private int _required, _amount, _price;

    public string ItemName
    {
        get => _theItemName;
        set => NameLabel.Write(_theItemName = value);
    }

    public int Price
    {
        get => _price;
        set => PriceLabel.Write($"{_price = value}");
    }

    public int Amount
    {
        get => _amount;
        set
        {
            _amount = value;
            var isLacking = value < _required;
            var isFree = _required < 1;
            if (AmountLabel != null)
            {
                AmountLabel.GetInChildren<Label>(includeInactive: true).Write($"{value}/{_required}");
                AmountLabel.Active = isLacking && !isFree;
            }
            BuyButtonGroup.Show(isLacking || isFree);
            Check.Show(!isLacking && !isFree);
            if (Backgrounds != null)
                Backgrounds.BackgroundEnabled = isLacking && !isFree;
            if (GetInChildren<ButtonBuyCraftItem>(includeInactive: true) is { } buy)
                (buy.ItemId, buy.Amount, buy.Price) = (_itemId, Missing, _price);
        }
    }

    /// <summary>How many pieces a press on the price buys.</summary>
    private int Missing => Math.Max(1, _required - _amount);

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    public void Setup(ProtoInventoryItem item, int amountNeeded)
    {
        if (ItemManager.Instance == null)
            return;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        (_itemId, _required) = (item.id, amountNeeded);
        ItemName = item.GetItemTitle();
        SetItemIcon(item.icon);
        Show(InventoryHelper.CountOf(_itemId));
        if (Button != null)
            Button.OnActivateMethod = OnAction;
    }

    /// <summary>Shows the picture in its own size, but not below the smallest width.</summary>
    public void SetItemIcon(string? spriteName)
    {
        if (Icon == null || string.IsNullOrEmpty(spriteName) || WQUIManager.Instance?.GetAtlasForSpriteName(spriteName) == null)
            return;
        Icon.SetSprite(spriteName);
        if (Icon.Owner.LocalScale is var size && size.X < MinimumWidth)
            Icon.Owner.LocalScale = new Vector3(MinimumWidth, MinimumWidth / size.X * size.Y, 1f);
    }

    public void OnAction(WQButtonCallDelegate dispatchingComponent)
    {
        if (ItemManager.Instance?.GetItem(_itemId) is not { } item || WQUIManager.Instance is not { } ui)
            return;
        WQUIManager.CloseDialog(CraftingDialog.Alive());
        if (ui.OpenCustomDialog<MoreItemInfoDialog>() is not { } details)
            return;
        details.Setup(item, VLoc.T("Dialogs", "ItemDetails_Title") ?? "");
        details.CloseAction = RestoreCallback;
    }

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is null or "currency" && itemName == _itemId)
            Show(amount);
    }

    /// <summary>Shows how much there is. The price has to be set first, as the button takes it over together with the amount.</summary>
    private void Show(int owned)
    {
        _amount = owned;
        Price = ItemManager.Instance?.GetItemCost(_itemId, Missing) ?? 0;
        Amount = owned;
    }
}
