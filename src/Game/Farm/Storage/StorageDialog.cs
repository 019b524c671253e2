namespace Shopvane;

/// <summary>
/// The goods in barn and silo, and the way to more room. Other dialogs can hold one to let the player choose goods: they set a filter and an action before the
/// first frame.
/// </summary>
public class StorageDialog : Component
{
    /// <summary>Its first child is the template of all cards.</summary>
    public Grid cards;

    public Slider CapacityBar;
    public Sprite capacityFill;
    public Label TotalLabel;

    /// <summary>Shown while the storage is empty.</summary>
    public SceneObject emptyHint;

    /// <summary>The empty places, which are seen where few goods leave room for more.</summary>
    public SceneObject places;

    public Checkbox? barnTab, siloTab;

    /// <summary>What the next level brings and costs.</summary>
    public StorageUpgradeDialog? UpgradeSection;

    /// <summary>Tells what belongs into the silo, or what a larger barn is built of.</summary>
    public SceneObject? helpButton;

    /// <summary>Leads to the next level, while there is one.</summary>
    public SceneObject? moreButton;

    /// <summary>Whether goods can be thrown away when the storage is nearly full.</summary>
    public bool AllowItemRemoval = true;

    /// <summary>All goods since the tab was opened. They keep their places, so that nothing moves under the finger that sells the last one.</summary>
    private readonly HashSet<string> listed = [];

    private bool isStale;

    [Runtime]
    public FarmStorageType Type { get; private set; } = FarmStorageType.Silo;

    /// <summary>Called with the id of the goods that the player taps.</summary>
    [Runtime]
    public Action<string>? OverrideAction { get; set; }

    [Runtime]
    public Func<ProtoInventoryItem, bool>? Filter { get; set; }

    public override void Start()
    {
        if (FarmStorageManager.Instance is { } storage)
            storage.ToasterEnabled = false;
        WQGameNotifications.FarmStorageChanged += OnStorageChanged;
        WQGameNotifications.StorageUpgrade += OnStorageUpgrade;
        Populate();
    }

    public override void OnDestroy()
    {
        WQGameNotifications.FarmStorageChanged -= OnStorageChanged;
        WQGameNotifications.StorageUpgrade -= OnStorageUpgrade;
    }

    /// <summary>Shows all changes of a frame at once.</summary>
    public override void LateUpdate()
    {
        if (isStale)
            Populate();
    }

    [Callable]
    public static void OnDialogClosing()
    {
        if (FarmStorageManager.Instance is { } storage)
            storage.ToasterEnabled = true;
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnBarnTab(bool isOn) => Show(isOn, FarmStorageType.Barn);

    [Callable]
    public void OnSiloTab(bool isOn) => Show(isOn, FarmStorageType.Silo);

    [Callable]
    public void OnHelpClick()
    {
        if (Type == FarmStorageType.Silo)
            WQUIManager.Instance?.OpenDialogByName("SiloHelp");
        else
            BarnUpgradeGuide.Open(Type);
    }

    /// <summary>Opens a window of its own with what the next level needs.</summary>
    [Callable]
    public void OnLevelUpClick()
    {
        WQUIManager.CloseDialog(Owner);
        StorageUpgradeDialog.Open(Type, isFromGoods: true);
    }

    public void SetCategoryByCategoryId(FarmStorageType type)
    {
        if ((type == FarmStorageType.Barn ? barnTab : siloTab) is { } tab)
            tab.IsOn = true;
        Show(true, type);
    }

    /// <summary>Marks the chosen card, and no other.</summary>
    public void OnItemCardShowSelected(StorageCard chosen)
    {
        foreach (var card in cards.Owner.GetAllInChildren<StorageCard>())
            card.Selected.Show(card == chosen);
    }

    public void Populate()
    {
        isStale = false;
        var (current, max) = (FarmStorageManager.GetTotalItemsCount(Type), FarmStorageManager.CurrentItemLimit(Type));
        TotalLabel.Text = $"{current:N0} / {max:N0}";
        CapacityBar.Value = max > 0 ? current / (float)max : 1f;
        capacityFill.SpriteName = FarmStorageManager.IsNearlyFull(Type) ? "bar-orange" : "bar-green";
        var items = GetItemsToShow();
        cards.Fill<StorageCard, (ProtoInventoryItem Item, int Count)>(items, (card, entry) =>
        {
            card.SetItem(entry.Item, entry.Count, Type);
            card.Selected.Show(false);
        });
        emptyHint.Active = items.Count == 0;
        places.Active = !emptyHint.Active;
        helpButton.Show(Type == FarmStorageType.Silo || !FarmStorageManager.MaxLevelReached(Type));
        moreButton.Show(!FarmStorageManager.MaxLevelReached(Type));
        UpgradeSection.Alive()?.Setup(Type);
    }

    private List<(ProtoInventoryItem Item, int Count)> GetItemsToShow()
    {
        listed.UnionWith(FarmStorageManager.GetItems(Type).Where(static held => held.Value > 0).Select(static held => held.Key));
        var items = new List<(ProtoInventoryItem Item, int Count)>();
        foreach (var id in listed)
            if (ItemManager.Instance?.GetItem(id) is { } item && Filter?.Invoke(item) != false)
                items.Add((item, FarmStorageManager.GetItemCount(Type, id)));
        return [.. items.OrderBy(static entry => entry.Item.GetItemName(), PlayerLanguage.NameOrder)];
    }

    private void Show(bool isOn, FarmStorageType type)
    {
        if (!isOn || Type == type)
            return;
        Type = type;
        listed.Clear();
        Populate();
    }

    private void OnStorageChanged(FarmStorageType type, string itemName, int delta) => isStale |= type == Type;

    private void OnStorageUpgrade(FarmStorageType type) => isStale = true;
}
