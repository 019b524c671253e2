namespace Shopvane;

/// <summary>Tells the player what a piece of work still needs, and sells it for gems.</summary>
public static class MissingItems
{
    private const float NoticeSeconds = 5f;

    /// <param name="purse">The inventory that should hold all of it.</param>
    /// <param name="required">Items with their counts.</param>
    /// <param name="buy">Gets the price in gems when the player takes the offer; null for no offer.</param>
    /// <returns>True when nothing is missing.</returns>
    public static bool Check(WQInventory purse, IReadOnlyCollection<KeyValuePair<string, int>> required, Action<int>? buy)
    {
        var missing = InventoryHelper.GetRemainingItems(required, purse);
        if (missing.Count == 0)
            return true;
        var item = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(missing.Keys.First());
        var text = Describe(missing);
        var price = InventoryHelper.GetRemainingItemsCost(required, purse);
        if (buy is not null && price > 0)
            ToasterHelper.ShowInfoToasterWithBuyout(text, NoticeSeconds, item?.icon ?? "", $"{price}", () => buy(price));
        else if (InfoToaster.Instance == null)
            ToasterHelper.ShowInfoToaster(text, NoticeSeconds, customIcon: item?.icon ?? "");
        return false;
    }

    /// <summary>Names what is missing and how many. A second line tells where it comes from, if there is a hint.</summary>
    public static string Describe(Dictionary<string, int> missing)
    {
        var item = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(missing.Keys.First());
        var count = LocaleFormatter.formatNumber(missing.Values.Sum());
        var text = VLoc.T2("Dialogs", "NeedMoreItems", "itemNum", count, "itemName", item?.GetItemNameToken(2)) ?? "";
        return item is not null && VLoc.Exists("Hint", item.id + "_hint") ? $"{text}\n{item.GetHintText()}" : text;
    }

    /// <summary>Takes what is there and buys the rest. Without enough gems, it only offers to get more.</summary>
    /// <param name="purse">The inventory that pays for everything.</param>
    /// <param name="required">Items with their counts.</param>
    /// <param name="price">The price in gems, as it was offered.</param>
    /// <param name="reason">The reason that is recorded with the payment.</param>
    /// <param name="place">Where the gems are spent, for the statistics.</param>
    /// <param name="isWanted">Whether the work is still to be done, as the player may take an old offer.</param>
    /// <param name="work">Begins the work once it is paid.</param>
    public static void Buy(
        WQInventory purse, IReadOnlyCollection<KeyValuePair<string, int>> required, int price, string reason, string place, Func<bool> isWanted, Action work) =>
        GemPurchase.Ask(price, place, "", () =>
        {
            if (!isWanted() || purse.GetCount(InventoryHelper.HardCurrency) < price || !InventoryHelper.DeductRequirements(required, purse, reason, price))
                return;
            work();
            ToolInteractController.Instance?.EndInteractionMode();
        });
}
