namespace Shopvane;

public delegate void StorageUpgradeItemRequirementBuyoutHandler(string currency, int amount, int newCap, string buildingName, string resourceName);

/// <summary>Something that a larger storage is built of: how much there is, and how much it takes.</summary>
public class StorageUpgradeRequirementCell : Component
{
    private static readonly Color Enough = Color.Parse("#2F8A24"), Lacking = Color.Parse("#C8322B");

    public Sprite icon;
    public Label quantityLabel;
    public Label? nameLabel;
    public SceneObject checkMark;

    /// <summary>Buys what is missing, where there is room for such a button.</summary>
    public SceneObject? buyButton;

    public Label? costLabel;

    private string itemId = "";
    private int numRequired;
    private FarmStorageType type;

    /// <summary>Raised when the player has bought what was missing, before the storage grows.</summary>
    public static event StorageUpgradeItemRequirementBuyoutHandler? OnStorageUpgradeItemBuyout;

    private int Missing => numRequired - InventoryHelper.CountOf(itemId);

    /// <summary>The price in gems for what is missing.</summary>
    private int PurchaseCost => itemId == InventoryHelper.SoftCurrency
        ? FarmStorageManager.GetCoinPrice(type, FarmStorageManager.CurrentLevel(type), Missing)
        : ItemManager.Instance!.GetItemCost(itemId, Missing);

    public override void Start() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    public void Setup(ProtoInventoryItem item, int needed, FarmStorageType storage)
    {
        (itemId, numRequired, type) = (item.id, needed, storage);
        var have = InventoryHelper.CountOf(item.id);
        var isMet = have >= needed;
        icon.SetSpriteToFit(item.icon);
        nameLabel.Write(item.GetItemTitle());
        quantityLabel.Text = item.id == InventoryHelper.SoftCurrency ? $"{needed:N0}" : $"{have:N0}/{needed:N0}";
        quantityLabel.color = isMet ? Enough : Lacking;
        checkMark.Active = isMet;
        buyButton.Show(!isMet && item.id != InventoryHelper.HardCurrency);
        if (!isMet)
            costLabel.Write($"{PurchaseCost:N0}");
    }

    [Callable]
    public void OnBuyButtonClick()
    {
        var (item, missing, price) = (itemId, Missing, PurchaseCost);
        GemPurchase.Offer(price, StorageUpgradeDialog.Place, type.ToString(), type + "UpgradeItemBuyThrough", () => Missing == missing && missing > 0, () =>
        {
            InventoryHelper.AddItem("currency", item, missing, type + "UpgradeItemBuyThrough");
            var room = FarmStorageManager.GetStorageUpgradeData(type, FarmStorageManager.CurrentLevel(type) + 1, isPay: false)?.totalItems ?? 0;
            OnStorageUpgradeItemBuyout?.Invoke(InventoryHelper.HardCurrency, price, room, type.ToString(), item);
        });
    }

    /// <summary>Shows where to get the item.</summary>
    [Callable]
    public void OnClick()
    {
        if (TuJianDialog.Knows(itemId))
            TuJianDialog.Open(itemId);
    }

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (itemName == itemId && ItemManager.Instance?.GetItem(itemId) is { } item)
            Setup(item, numRequired, type);
    }
}
