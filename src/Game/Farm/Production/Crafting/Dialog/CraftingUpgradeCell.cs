namespace Shopvane;

/// <summary>A level of the workshop: how many pieces a job makes with it, and what it costs.</summary>
public class CraftingUpgradeCell : Component
{
    /// <summary>The number of pieces, such as "x2", for a level that is reached and for one that is not.</summary>
    public Label? Amount, AmountInactive;

    public SceneObject? DisabledButton, EnabledButton;

    /// <summary>The first thing that the level costs.</summary>
    public Sprite? CostIcon;

    public Label? CostLabel;

    /// <summary>Everything else that the level costs.</summary>
    public BuyoutCost[] Materials = [];

    /// <summary>Ticked while a job makes this many pieces.</summary>
    public Checkbox? CheckBox;

    public SceneObject? ActiveGroup, InactiveGroup;

    private CraftingDialog? _dialog;
    private WorkshopCollect? _workshop;
    private int amount = 1, _level;
    private bool isSettingUp;

    public void Setup(CraftingDialog dialog, ProtoWorkshopLevel? upgrade, int level, WorkshopCollect workshop)
    {
        _dialog = dialog;
        _workshop = workshop;
        _level = level;
        amount = upgrade?.limit ?? 1;
        if (upgrade?.upgradeCosts is [var (item, count), .. var materials])
        {
            PriceTag.Show(CostIcon, CostLabel, item, count);
            BuyoutCost.Lay(Materials, materials);
        }
        Amount.Write($"x{amount}");
        AmountInactive.Write($"x{amount}");
        ActiveGroup.Show(workshop.GetLevel() >= level);
        InactiveGroup.Show(workshop.GetLevel() < level);
        EnabledButton.Show(workshop.GetLevel() + 1 >= level);
        DisabledButton.Show(workshop.GetLevel() + 1 < level);
        ShowChoice();
    }

    /// <summary>Ticks the box if a job makes this many pieces.</summary>
    public void ShowChoice()
    {
        if (CheckBox == null || _dialog == null)
            return;
        isSettingUp = true;
        CheckBox.IsOn = amount == _dialog.GetAmount();
        isSettingUp = false;
    }

    [Callable]
    public void OnActivate(bool ticked)
    {
        if (ticked && !isSettingUp && _dialog != null && amount != _dialog.GetAmount())
            _dialog.SetAmount(amount);
    }

    [Callable]
    public void OnClick()
    {
        if (_workshop == null || _dialog == null)
            return;
        if (!_workshop.CanPurchaseUpgrade)
        {
            _dialog.ConfigureUpgradeBuyOut();
            return;
        }
        var costs = _workshop.LevelUpRequirements!;
        var gems = Price(InventoryHelper.HardCurrency);
        if (gems < 1)
            LargeSum.Ask(InventoryHelper.SoftCurrency, Price(InventoryHelper.SoftCurrency), () => _dialog.Upgrade());
        else
            InventoryHelper.ConfirmCurrencyDeduction(
                InventoryHelper.HardCurrency, gems, InventoryHelper.Currency!, () => _dialog.Upgrade(), _level > 1);

        int Price(string currency) => costs.LastOrDefault(cost => cost.Key == currency).Value;
    }
}
