namespace Shopvane;

/// <summary>What the full bars of this bonus level may bring, and those of the next. The rest of a level can be bought.</summary>
public class OrderboardBonusPreviewDialog : Component
{
    public WQLocLabel? CurrentLevelLabel, FillNumberLabel, UpgradeLevelLabelA;
    public Label? UpgradeButtonLabelA;
    public Grid PrizeGridTop, PrizeGridBottom;
    public OrderboardBonusPreviewCard PreviewCardPrefab;
    public SceneObject? BackButton, PreviewNextButton, UpgradeGroup;
    public WQDialog? OrderboardDialogPrefab;

    /// <summary>How many cards fit into the first row.</summary>
    public int TopGridLimit = 5;

    /// <summary>The player's present level, even while the next one is shown.</summary>
    private ProtoOrderboardBonus? _bonus;

    private MerchantMangerComponent? _merchant;
    private bool _isUpgraded;

    private static OrderboardBonusManager Manager => OrderboardBonusManager.Instance!;

    private int MissingFills => _bonus is null ? 0 : Math.Max(0, _bonus.numberofFills - _bonus.runtimeNumberOfFills);

    private int Price => (_bonus?.buythroughCost ?? 0) * MissingFills;

    private bool HasNextLevel => _bonus?.level < Manager.GetTotalBonusLevels();

    public override void Awake()
    {
        WQDialog.DialogClosing += OnAnyDialogClosing;
        OrderboardBonusManager.OnUpgradeLevel += OnUpgradeLevel;
    }

    public override void OnDestroy()
    {
        WQDialog.DialogClosing -= OnAnyDialogClosing;
        OrderboardBonusManager.OnUpgradeLevel -= OnUpgradeLevel;
    }

    public void Setup(ProtoOrderboardBonus? bonus, MerchantMangerComponent? merchant, bool previewNext)
    {
        if (bonus is null || merchant == null)
            return;
        if (!previewNext)
            _bonus = bonus;
        _merchant = merchant;
        var canGoOn = !previewNext && HasNextLevel;
        UpgradeGroup.Show(canGoOn && MissingFills > 0);
        FillNumberLabel.Alive()?.Owner.Show(HasNextLevel);
        BackButton.Show(previewNext);
        PreviewNextButton.Show(canGoOn);
        CurrentLevelLabel.Alive()?.Localize("level", bonus.level);
        FillNumberLabel.Alive()?.Localize("fills", MissingFills, "level", _bonus!.level + 1);
        UpgradeLevelLabelA.Alive()?.Localize("level", _bonus!.level + 1);
        UpgradeButtonLabelA.Write($"{Price}");
        ShowRewards(bonus, previewNext);
    }

    [Callable]
    public void OnPreviewNextButtonPressed() => Setup(Manager.GetOrderboardBonusForLevel(_bonus!.level + 1), _merchant, previewNext: true);

    [Callable]
    public void OnBackButtonPressed() => Setup(_bonus, _merchant, previewNext: false);

    /// <summary>Buys the full bars that this level still needs, with what is in their crates.</summary>
    [Callable]
    public void BuythroughButtonCliked()
    {
        var (price, level) = (Price, _bonus?.level);
        GemPurchase.Offer(
            price, "orderboard", "bonus_buythrough", "OrderboardBonusBuyThrough",
            () => HasNextLevel && MissingFills > 0 && _bonus!.level == level && Price == price, () =>
            {
                var prizes = Enumerable.Range(0, MissingFills).SelectMany(_ => ChestConfirm.DrawBonus(_bonus));
                Prizes.Give(prizes.AggregateBy(static one => one.Key, 0, static (sum, one) => sum + one.Value), "OrderBonus", Vector3.Zero);
                Manager.UpgradeToNextLevel();
            });
    }

    private void ShowRewards(ProtoOrderboardBonus bonus, bool isNext)
    {
        UIHelper.RemoveAllChildren(PrizeGridTop.Owner);
        UIHelper.RemoveAllChildren(PrizeGridBottom.Owner);
        var rewards = OrderboardBonusManager.GetUniqueRewards(bonus);
        for (var i = 0; i < rewards.Count; i++)
        {
            var card = UIHelper.AddChild((i < TopGridLimit ? PrizeGridTop : PrizeGridBottom).Owner, PreviewCardPrefab.Owner).Get<OrderboardBonusPreviewCard>()!;
            card.Setup(bonus, rewards[i]);
            if (_isUpgraded)
                card.PlayEffect();
            if (_isUpgraded || isNext)
                card.PlayLabelAnimation();
        }
        _isUpgraded = false;
        PrizeGridTop.Reposition();
        PrizeGridBottom.Reposition();
    }

    private void OnUpgradeLevel()
    {
        _isUpgraded = true;
        Setup(Manager.GetOrderboardBonusForCurrentLevel(), _merchant, previewNext: false);
    }

    /// <summary>Leads back to the order board when this dialog closes.</summary>
    private void OnAnyDialogClosing(SceneObject dialog, bool isSlide)
    {
        if (dialog == Owner && _merchant != null)
            WQUIManager.Instance?.OpenDialog(OrderboardDialogPrefab)?.Get<MerchantDialog>()?.Setup(_merchant);
    }
}
