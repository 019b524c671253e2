namespace Shopvane;

/// <summary>Dropping something into the workshop begins a job.</summary>
public partial class CraftingDialog
{
    private const string QueueFullNotice = "WorkShopToaster";

    private const float NoticeSeconds = 2f;

    /// <summary>Whether there is room for one more job.</summary>
    public bool CheckQueueAvailable() => _workshop.Alive()?.HasRoom == true;

    public void ShowQueueFullToaster()
    {
        WQToaster.DismissAllToasters();
        WQEngineNotifications.RaiseSound("sndSelectIncomplete");
        WQToaster.SpawnToaster(WQAssetManager.Load<WQToaster>(QueueFullNotice));
        _workshopQueue.Alive()?.PointToNextSlot();
    }

    public static void TellHowToCraft()
    {
        WQToaster.DismissAllToasters();
        ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Crafting_DropHint") ?? "", NoticeSeconds);
    }

    /// <param name="success">Whether the player has all ingredients.</param>
    private void CraftingIngredientCallback(bool success)
    {
        if (!success)
            ConfigureBuyout();
        else if (_selectedItem is { } item)
            BeginJob(item, null);
    }

    /// <summary>Begins a job if there is room, the item is unlocked, and its ingredients are there or agreed to be bought.</summary>
    /// <param name="itemId">The item that is to be made.</param>
    /// <param name="agreedPrice">The gems that the player agreed to pay for what is missing; null when nothing was agreed.</param>
    private bool BeginJob(string itemId, int? agreedPrice)
    {
        if (ItemManager.Instance?.GetItem(itemId) is not { } item || item.locked())
            return false;
        if (_selectedItem != itemId)
            OnKindPress(true, itemId);
        var workshop = string.IsNullOrEmpty(item.craftingLocationOverride) ? _workshop : WorkshopCollect.GetInstanceById(item.craftingLocationOverride);
        if (workshop == null || workshop != _workshop && CraftingManager.Instance?.GetState(workshop.GetId()) != CraftingState.Idle)
        {
            Tell("Crafting_PlaceBusy");
            return false;
        }
        if (!workshop.HasRoom)
        {
            ShowQueueFullToaster();
            return false;
        }
        if (!CheckAllIngredients() && !(MissingCost <= agreedPrice))
        {
            ConfigureBuyout();
            return false;
        }
        var count = _selectedItemCount * (HelperBonus.IsDoubled(HelperBonus.DoubleCrafting) ? 2 : 1);
        if (WorkshopManager.Instance?.StartCrafting(workshop.GetId(), itemId, count, _selectedItemSeconds, new(_recipe)) != true)
        {
            Tell("Crafting_CannotStart");
            return false;
        }
        HarvestDooberHelper.React(workshop.Owner);
        SelectItem(itemId);
        return true;
    }

    private static void Tell(string key)
    {
        WQToaster.DismissAllToasters();
        ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", key) ?? "", NoticeSeconds);
    }
}
