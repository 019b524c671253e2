namespace Shopvane;

/// <summary>
/// What the next level of the barn or the silo brings and costs. Gems pay for what is missing. Used as a window of its own, and as a part of the dialog that
/// shows the goods.
/// </summary>
public class StorageUpgradeDialog : Component
{
    private const int TwoLevelsPrice = 20;

    private const int LastLevelForTwo = 2;
    private const int FewPlaces = 3;
    internal const string Place = "storage_building";

    /// <summary>Its first child is the template of all requirements.</summary>
    public Grid requirementsGrid;

    public Sprite building;
    public Label levelLabel;
    public Label StorageLimit, StorageNextLimit;

    /// <summary>Shown only while the storage can grow, and only when it can't.</summary>
    public SceneObject StorageLevelNoMax, StorageLevelMax;

    public SceneObject upgradeButton;
    public Label upgradeButtonLabel;
    public Animation? UpgradeButtonPulseAnimation;

    /// <summary>The price in gems for all that is missing.</summary>
    public Label StorageLevelUpPay;

    public SceneObject KeyIcon;
    public SceneObject? upgrade2Button;
    public Label? upgrade2Price;
    public Slider? StorageProgress;
    public Sprite? progressFill;
    public Label? progressLabel;
    public Label? title;

    /// <summary>What else the player should know: little room, or crops that will take none.</summary>
    public Label? note;

    public ParticleSystem? effect1;

    private bool isLeaving, isFromGoods;
    private Vector3 buildingSize, besideOther;

    /// <summary>Raised when the player looks at what the next level needs.</summary>
    public static event Action<FarmStorageType>? OpenDialog;

    [Runtime]
    public FarmStorageType Type { get; private set; }

    /// <summary>Whether there is no storage yet: it has to be built before it can grow.</summary>
    private bool IsMissing => Type == FarmStorageType.Silo && SiloManager.Instance?.isSiloPlaced() == false;

    /// <summary>Opens this as a window of its own.</summary>
    /// <param name="isFromGoods">Whether the player was looking through the goods, and goes on there afterwards.</param>
    public static void Open(FarmStorageType type, bool isFromGoods = false)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<StorageUpgradeDialog>() is not { } upgrade)
            return;
        upgrade.Setup(type);
        upgrade.isFromGoods = isFromGoods;
        upgrade.Get<WQDialog>()!.CloseDelegate = upgrade.GoOn;
    }

    public override void Awake()
    {
        requirementsGrid.Owner.Children[0].Active = false;
        (buildingSize, besideOther) = (building.Owner.LocalScale, upgradeButton.LocalPosition);
    }

    public override void Start() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    public void Setup(FarmStorageType type)
    {
        Type = type;
        Refresh();
        OpenDialog?.Invoke(type);
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnUpgradeButtonClick()
    {
        if (IsMissing)
        {
            Leave();
            WQUIManager.Instance?.CloseAllDialogs(immediately: false);
            Market.OpenDialog(SiloManager.SILO_PROTO_ID);
            return;
        }
        if (InventoryHelper.Currency is not { } purse || StorageUpgradePrice.Of(Type) is not { } price)
            return;
        if (price.Gems == 0)
            AskForCoins();
        else
            GemPurchase.Ask(price.Gems, Place, Type.ToString(), AskForCoins, Leave);

        // The button stands beside those that sell goods.
        void AskForCoins() => LargeSum.Ask(
            InventoryHelper.SoftCurrency, price.Needs.FirstOrDefault(static need => need.Key == InventoryHelper.SoftCurrency).Value, Buy);

        // Goods may be gone since the question, but nobody pays more than the button said.
        void Buy()
        {
            if (StorageUpgradePrice.Of(Type) is { } now && now.Gems <= price.Gems && now.Pay(purse))
                Grow(1);
        }
    }

    /// <summary>Shows where to get what is needed.</summary>
    [Callable]
    public void OnHelpButtonPressed() => BarnUpgradeGuide.Open(Type);

    /// <summary>Lets a small storage jump over a level, for gems alone.</summary>
    [Callable]
    public void OnUpgrade2ButtonClick() =>
        GemPurchase.Offer(TwoLevelsPrice, Place, Type.ToString(), "BarnUpgrade2", CanJump, () => Grow(2), Leave);

    private bool CanJump() => FarmStorageManager.CurrentLevel(Type) is > 0 and <= LastLevelForTwo;

    /// <summary>Whether the jump costs less than two single levels. It doesn't for players who have most of what both need.</summary>
    private bool IsJumpWorthIt()
    {
        var level = FarmStorageManager.CurrentLevel(Type);
        return CanJump() && StorageUpgradePrice.Of(Type, level)?.Gems + StorageUpgradePrice.Of(Type, level + 1)?.Gems > TwoLevelsPrice;
    }

    /// <summary>Called when the player goes to get gems, and must not be led back to the goods after that.</summary>
    private void Leave() => isLeaving = true;

    private void Grow(int levels)
    {
        for (var i = 0; i < levels; i++)
            FarmStorageManager.Upgrade(Type);
        if (this == null)
            return;
        effect1.Alive()?.Play();
        upgradeButton.Get<Button>()!.Renew();
        upgrade2Button.Alive()?.Get<Button>()?.Renew();
        Refresh();
    }

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName == "currency" && FarmStorageManager.LevelUpRequirements(Type)?.Any(need => need.Key == itemName) == true)
            Refresh();
    }

    private void Refresh()
    {
        ShowStorage();
        ShowNextLevel(StorageUpgradePrice.Of(Type));
    }

    /// <summary>Shows what the player has now.</summary>
    private void ShowStorage()
    {
        var (held, limit) = (FarmStorageManager.GetTotalItemsCount(Type), FarmStorageManager.CurrentItemLimit(Type));
        var name = Type == FarmStorageType.Silo ? "silo" : "barn";
        building.Owner.LocalScale = buildingSize;
        building.SetSpriteToFit(name);
        title.Write(VLoc.T("Dialogs", $"StorageUpgrade_{name}"));
        levelLabel.Text = IsMissing ? "" : VLoc.T2("Dialogs", $"StorageLevel_{name}", "level", FarmStorageManager.CurrentLevel(Type)) ?? "";
        StorageLimit.Text = $"{limit:N0}";
        if (StorageProgress != null)
            StorageProgress.Value = limit > 0 ? held / (float)limit : 1f;
        if (progressFill != null)
            progressFill.SpriteName = FarmStorageManager.IsNearlyFull(Type) ? "bar-orange" : "bar-green";
        progressLabel.Write($"{held:N0} / {limit:N0}");
        StorageLevelMax.Active = FarmStorageManager.MaxLevelReached(Type);
    }

    /// <param name="price">Null when the storage can't grow.</param>
    private void ShowNextLevel(StorageUpgradePrice? price)
    {
        var costsGems = price?.Gems > 0;
        StorageLevelNoMax.Active = price is not null;
        upgradeButton.Active = price is not null || IsMissing;
        upgradeButtonLabel.Key = IsMissing ? "Dialogs:MOTD_Silo_Build" : "ui_Upgrade";
        StorageLevelUpPay.Owner.Active = KeyIcon.Active = costsGems;
        upgradeButton.Paint(costsGems ? "orange" : "green");
        upgrade2Button.Show(IsJumpWorthIt());
        upgradeButton.LocalPosition = besideOther with { X = upgrade2Button != null && upgrade2Button.Active ? besideOther.X : 0f };
        upgrade2Price.Write($"{TwoLevelsPrice}");
        note.Write(price is null ? "" : Note());
        ShowNeeds(price?.Needs ?? []);
        if (price is null)
            return;
        StorageNextLimit.Text = $"{price.NextLimit:N0}";
        StorageLevelUpPay.Text = $"{price.Gems}";
        var isUrgent = FarmStorageManager.IsNearlyFull(Type);
        if (UpgradeButtonPulseAnimation.Alive() is { } pulse && pulse.IsPlaying() != isUrgent)
            if (isUrgent)
                pulse.Play();
            else
                pulse.Stop();
    }

    private string Note()
    {
        var room = FarmStorageManager.CurrentItemLimit(Type) - FarmStorageManager.GetTotalItemsCount(Type);
        if (room <= 0)
            return VLoc.T("Dialogs", Type == FarmStorageType.Silo ? "NeedMoreSiloSpace" : "NeedMoreVaultSpace") ?? "";
        var key = (Type, FarmStorageManager.CurrentLevel(Type)) switch
        {
            (FarmStorageType.Silo, 2) => "Silo_WheatNote",
            (FarmStorageType.Silo, 4) => "Silo_AppleNote",
            _ => room <= FewPlaces || FarmStorageManager.IsNearlyFull(Type) ? "Storage_NearlyFull" : "",
        };
        return key.Length == 0 ? "" : VLoc.T("Dialogs", key) ?? "";
    }

    private void ShowNeeds(IReadOnlyList<KeyValuePair<string, int>> needs)
    {
        var known = needs.Where(static need => ItemManager.Instance?.GetItem(need.Key) is not null);
        requirementsGrid.Fill<StorageUpgradeRequirementCell, KeyValuePair<string, int>>(known, (cell, need) =>
        {
            cell.Owner.Name = need.Key;
            cell.Setup(ItemManager.Instance!.GetItem(need.Key)!, need.Value, Type);
        });
    }

    /// <summary>Leads the player back to the goods, if that is where the window was opened.</summary>
    private void GoOn()
    {
        if (isFromGoods && !isLeaving && !App.IsQuitting)
            WQUIManager.Instance?.OpenCustomDialog<StorageDialog>()?.SetCategoryByCategoryId(Type);
    }
}
