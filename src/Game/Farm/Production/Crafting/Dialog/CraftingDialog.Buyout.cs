namespace Shopvane;

/// <summary>What is missing can be bought for gems.</summary>
public partial class CraftingDialog
{
    private const float PulseSeconds = 4f;

    /// <summary>The price of all that is missing, below the recipe.</summary>
    public SceneObject? BuyoutPanel;

    public WQButtonCallDelegate? BuyButton;
    public Label? BuyoutCostLabel;

    /// <summary>Whether the player sees the price below the recipe. Others see it in a notice.</summary>
    private static bool BuysThrough => ExperimentManager.GetExperimentVariant("shopm_workshop_buythrough") == 2;

    private int MissingCost => InventoryHelper.Currency is { } purse ? InventoryHelper.GetRemainingItemsCost(_ingredients, purse) : 0;

    public void ForceShowBuyout() => ConfigureBuyout();

    public void ConfigureBuyout()
    {
        WQToaster.DismissAllToasters();
        if (ItemManager.Instance?.GetItem(_selectedItem) is not { } item || item.locked() || CheckAllIngredients())
            return;
        if (IsPrizeTent)
        {
            Tell("PrizeTent_Toaster_NotEnough");
        }
        else if (BuysThrough && BuyButton != null)
        {
            BuyButton.Get<Animation>()?.Play();
            BouncyArrow.AttachArrow(BuyButton.Owner, ArrowDirection.Left, 0.1f, 0f);
            StartRoutine(StopPulsingAnimation());
        }
        else if (string.IsNullOrEmpty(item.craftingLocationOverride))
        {
            ToasterHelper.ShowCraftingBuyoutToaster(
                item, item.GetItemTitle(), VLoc.T("Dialogs", "Crafting_Missing") ?? "",
                () => MissingCost, () => BuyRemainingItems(item, MissingCost), [.. _ingredients]);
        }
        else
        {
            ToasterHelper.ShowInfoToaster(WhatIsMissing(_ingredients), NoticeSeconds);
        }
    }

    public void ShowBuythroughPanel()
    {
        BuyoutPanel.Show(true);
        BuyoutCostLabel.Write(LocaleFormatter.formatNumber(MissingCost, "number"));
        if (BuyButton != null)
            BuyButton.OnActivateMethod = OnBuyButtonClick;
    }

    public void OnBuyButtonClick(WQButtonCallDelegate button)
    {
        BouncyArrow.RemoveArrow();
        if (ItemManager.Instance?.GetItem(_selectedItem) is { } item)
            BuyRemainingItems(item, MissingCost);
    }

    /// <summary>Asks whether to buy what is missing. Nothing is paid yet: the job buys what it lacks when it begins.</summary>
    public void BuyRemainingItems(ProtoInventoryItem selectedItem, int itemCost)
    {
        if (this == null)
            return;
        GemPurchase.Ask(itemCost, "crafting", selectedItem.id, () =>
        {
            if (this != null && BeginJob(selectedItem.id, itemCost))
                Slots.FirstOrDefault(slot => slot.cell.Alive()?.ItemId == selectedItem.id)?.cell!.FlyIn();
        });
    }

    private IEnumerator StopPulsingAnimation()
    {
        yield return Wait.Seconds(PulseSeconds);
        BuyButton.Alive()?.Get<Animation>()?.Stop();
    }

    /// <summary>Names the missing item if there is only one, else a general text.</summary>
    private static string WhatIsMissing(IEnumerable<KeyValuePair<string, int>> needs)
    {
        var missing = InventoryHelper.GetRemainingItems(needs, InventoryHelper.Currency!);
        return missing.Count == 1 ? MissingItems.Describe(missing) : VLoc.T("Dialogs", "Crafting_Missing") ?? "";
    }
}
