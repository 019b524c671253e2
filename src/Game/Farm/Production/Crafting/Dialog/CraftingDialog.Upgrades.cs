namespace Shopvane;

/// <summary>The levels of the workshop, from the first to the next one.</summary>
public partial class CraftingDialog
{
    /// <summary>Holds the cells. Hidden for a workshop without levels.</summary>
    public SceneObject? UpgradePanel;

    /// <summary>One cell for each level, from 0.</summary>
    public CraftingUpgradeCell[] UpgradeCells = [];

    /// <summary>Shown while a job makes a single piece.</summary>
    public Label? UpgradeLabel;

    /// <summary>Tells what levels are good for, until the player has bought one.</summary>
    public SceneObject? UpgradeHelp;

    public void SetupUpgradeCells()
    {
        if (UpgradeCells.Length == 0 || _workshop == null)
            return;
        UpgradePanel.Show(_workshop.LevelData(1) is not null);
        UpgradeLabel.Alive()?.Owner.Show(_workshop.GetLimit() == 1);
        UpgradeHelp.Show(!_forcedFlow && _workshop.GetLevel() == 0);
        UpgradeCells[0].Setup(this, null, 0, _workshop);
        var isKnown = true;
        for (var level = 1; level < UpgradeCells.Length; level++)
        {
            var upgrade = level <= _workshop.GetLevel() + 1 ? _workshop.LevelData(level) : null;
            isKnown &= upgrade is not null;
            UpgradeCells[level].Owner.Active = isKnown;
            if (isKnown)
                UpgradeCells[level].Setup(this, upgrade, level, _workshop);
        }
    }

    [Callable]
    public static void OnUpgradeHelp() => WQUIManager.Instance?.OpenDialogByName("WorkshopUpgradesInfoGuide");

    /// <summary>Offers to buy what the next level lacks.</summary>
    public void ConfigureUpgradeBuyOut()
    {
        WQToaster.DismissAllToasters();
        if (_workshop.Alive()?.LevelUpRequirements is not { Length: > 0 } costs || _workshop!.CanPurchaseUpgrade || InventoryHelper.Currency is not { } purse)
            return;
        if (costs[0].Key == InventoryHelper.HardCurrency)
        {
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("crafting", _selectedItem ?? "", costs[0].Value);
            return;
        }
        // A single item takes both lines, with the way to get it.
        var bottom = InventoryHelper.GetRemainingItems(costs, purse).Count == 1 ? "" : VLoc.T("Dialogs", "Crafting_ToasterBottomAlt") ?? "";
        if (Price() > 0)
            ToasterHelper.ShowBuyoutToaster(WhatIsMissing(costs), bottom, Price, () => BuyUpgrade(Price()), extraLowVersion: true);

        int Price() => InventoryHelper.GetRemainingItemsCost(costs, purse);
    }

    /// <summary>Pays for the next level, and chooses the amount that it allows.</summary>
    /// <param name="agreedPrice">The gems that the player agreed to pay for what is missing.</param>
    public void Upgrade(int agreedPrice = 0)
    {
        if (this == null || _workshop.Alive()?.PerformUpgrade(agreedPrice) != true)
            return;
        WQEngineNotifications.RaiseSound("sndCastleUpgrade");
        HarvestDooberHelper.React(_workshop!.Owner);
        SetAmount(_workshop!.GetLimit());
        SetupUpgradeCells();
        _workshop.TellLevel();
    }

    private void BuyUpgrade(int price)
    {
        if (this != null)
            GemPurchase.Ask(price, "crafting", _selectedItem ?? "", () => Upgrade(price));
    }
}
