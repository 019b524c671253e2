namespace Shopvane;

/// <summary>The goods in barn and silo. What is chosen can be sold.</summary>
public class StorageDialog : Component
{
    /// <summary>Its first child is the template of all cards.</summary>
    public Grid cards;

    public Slider CapacityBar;
    public Label TotalLabel;

    /// <summary>Shown while the storage is empty.</summary>
    public SceneObject emptyHint;

    /// <summary>What is known of the chosen goods, and the button that sells them.</summary>
    public SceneObject details;

    public Sprite itemIcon;
    public Label itemName;
    public Label itemPrice;
    public ButtonSell sell;

    /// <summary>Price and button, away for what nobody buys.</summary>
    public SceneObject sale;

    private FarmStorageType Type = FarmStorageType.Silo;
    private ProtoInventoryItem? chosen;

    public override void Awake() => cards.Owner.Children[0].Active = false;

    public override void Start()
    {
        if (FarmStorageManager.Instance is { } storage)
            storage.ToasterEnabled = false;
        WQGameNotifications.FarmStorageChanged += OnStorageChanged;
        Populate();
    }

    public override void OnDestroy() => WQGameNotifications.FarmStorageChanged -= OnStorageChanged;

    [Callable]
    public void OnDialogClosing()
    {
        if (FarmStorageManager.Instance is { } storage)
            storage.ToasterEnabled = true;
    }

    [Callable]
    public void OnClose() => WQUIManager.Instance?.CloseDialog(Owner);

    [Callable]
    public void OnBarnTab(bool isOn) => SetCategoryByCategoryId(isOn, FarmStorageType.Barn);

    [Callable]
    public void OnSiloTab(bool isOn) => SetCategoryByCategoryId(isOn, FarmStorageType.Silo);

    public void Choose(ProtoInventoryItem? item)
    {
        chosen = item;
        foreach (var card in cards.Owner.GetAllInChildren<StorageCard>())
            card.Selected.Active = card.Item == item;
        details.Active = item is not null;
        if (item is null)
            return;
        sell.ItemIdToSell = item.id;
        sale.Active = item.sellPrice > 0;
        itemIcon.SetSpriteToFit(item.icon);
        itemName.Text = item.GetItemTitle();
        itemPrice.Text = item.sellPrice.ToString("N0");
    }

    private void SetCategoryByCategoryId(bool isOn, FarmStorageType type)
    {
        if (!isOn || Type == type)
            return;
        Type = type;
        Populate();
    }

    private void OnStorageChanged(FarmStorageType type, string itemName, int delta)
    {
        if (type == Type)
            Populate();
    }

    private void Populate()
    {
        var (current, max) = (FarmStorageManager.GetTotalItemsCount(Type), FarmStorageManager.CurrentItemLimit(Type));
        TotalLabel.Text = $"{current} / {max}";
        CapacityBar.Value = max > 0 ? current / (float)max : 1f;
        foreach (var old in cards.Owner.GetAllInChildren<StorageCard>())
            DestroyNow(old.Owner);
        var items = FarmStorageManager.GetItems(Type).Select(static item => ItemManager.Instance!.GetItem(item.Key)!).OrderBy(static item => item.GetItemName(), StringComparer.CurrentCulture).ToList();
        foreach (var item in items)
        {
            var card = Instantiate(cards.Owner.Children[0], cards.Owner);
            card.Active = true;
            card.Get<StorageCard>()!.SetItem(item);
        }
        cards.Reposition();
        emptyHint.Active = items.Count == 0;
        Choose(items.Contains(chosen!) ? chosen : items.FirstOrDefault());
    }
}
