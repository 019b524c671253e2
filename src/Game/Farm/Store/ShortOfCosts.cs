namespace Shopvane;

/// <summary>Asks a player who can't pay for something in the build store: buy what is missing for gems, or all of it for pocket money?</summary>
/// <param name="item">The thing that the player wants.</param>
/// <param name="category">The tab of the thing, for the statistics.</param>
/// <param name="deliver">Runs once the thing is paid.</param>
/// <param name="cancel">Runs when nothing comes of it.</param>
/// <param name="isStillWanted">Whether the player still wants the thing when it is paid; null for always.</param>
internal sealed class ShortOfCosts(IProtoMarketItem item, string? category, Action deliver, Action? cancel = null, Func<bool>? isStillWanted = null)
{
    /// <summary>The pay point for building at once, and the number of the place where it is offered.</summary>
    private const int QuickBuild = 5, QuickBuildPosition = 41;

    private const float NoticeSeconds = 5f;

    private readonly ProtoData record = (ProtoData)item;
    private readonly WQInventory purse = InventoryHelper.Currency!;
    private readonly Dictionary<string, int> costs = (item.purchaseCosts ?? []).ToDictionary();

    private string? Picture => (item as IProtoItem)?.icon;

    private int Gems => InventoryHelper.GetRemainingItemsCost(costs, purse);

    private bool IsWanted => isStillWanted?.Invoke() != false;

    public void Ask()
    {
        var missing = InventoryHelper.GetRemainingItems(costs, purse);
        var (first, gap) = missing.First();
        var title = VLoc.T2("Dialogs", "BuyItems_Title", "currency", NameOf(first, 3)) ?? "";
        if (first == InventoryHelper.HardCurrency)
        {
            cancel?.Invoke();
            TellOfGems(costs[first]);
        }
        else if (!missing.Keys.All(CanBeBought))
        {
            cancel?.Invoke();
            TellOfFinds(item);
        }
        else if (first == InventoryHelper.SoftCurrency)
        {
            AskForCoins(title);
        }
        else if (missing.Count > 1)
        {
            // Only stamps of several kinds are asked for together.
            var stamps = Currency.Words([.. missing]);
            var text = VLoc.T2("Dialogs", "BuyStamps_Body", "itemName", record.GetItemNameToken(1), "missing", stamps) ?? "";
            AskForThings(VLoc.T("Dialogs", "BuyStamps_Title") ?? "", text);
        }
        else
        {
            var (amount, currency) = (LocaleFormatter.formatNumber(gap), NameOf(first, gap));
            var text = VLoc.T2("Dialogs", "BuyItems_Body", "itemName", record.GetItemTitle(), "amount", amount, "currency", currency) ?? "";
            AskForThings(title, text);
        }
    }

    /// <summary>Tells where things come from that are missing and aren't for sale, such as ribbons.</summary>
    /// <returns>Whether any are missing.</returns>
    public static bool TellOfFinds(IProtoMarketItem item)
    {
        var missing = InventoryHelper.GetRemainingItems(item.purchaseCosts ?? [], InventoryHelper.Currency!)
            .Where(static lack => !CanBeBought(lack.Key)).ToDictionary();
        if (missing.Count == 0)
            return false;
        var icon = ItemManager.Instance?.GetItem(missing.Keys.First())?.icon ?? "";
        ToasterHelper.ShowInfoToaster(MissingItems.Describe(missing), NoticeSeconds, customIcon: icon);
        return true;
    }

    private static LocalizerToken NameOf(string thing, int count) => VLoc.TK("Item", thing + "_name", "", count);

    private static bool CanBeBought(string thing) =>
        thing == InventoryHelper.SoftCurrency || thing == InventoryHelper.HardCurrency || ItemManager.Instance?.GetItem(thing) is { hardCashPrice: > 0 };

    private void AskForThings(string title, string text)
    {
        if (WQGenericMultifunctionDialog.Open(title, text, $"{VLoc.T("App", "BuyEm")} {Gems:N0}", VLoc.T("App", "No") ?? "") is not { } dialog)
        {
            cancel?.Invoke();
            return;
        }
        dialog.ShowPicture(Picture);
        dialog.DismissOnAnyButton = true;
        dialog.SetButtonCallbacks([BuyAll, Decline]).HardwareBackButtonIndex = 1;
    }

    private void AskForCoins(string title)
    {
        var text = VLoc.T2("Dialogs", "Shop_TooFewCoins", "item", record.GetItemTitle()) ?? "";
        if (BuyThroughDialog.Open(title, text, costs[InventoryHelper.SoftCurrency], () => Gems, BuyAll, Decline, picture: Picture) is not { } dialog)
        {
            cancel?.Invoke();
            return;
        }
        // Dear things may also be built for money. Decorations may not, as they are there to be saved for.
        if ((MarketCategory)item.marketCategory != MarketCategory.Decoration && !GameCenter.isClear && PaymentSDK.IsNetworkOpen()
            && IAPManager.IsMoneyCheaper(QuickBuild, InventoryHelper.GetRemainingItems(costs, purse)))
            dialog.OfferForMoney(VLoc.T2("Dialogs", "BuyItems_QuickBuild", "price", PayConstant.PriceText(QuickBuild)) ?? "", BuildForMoney);
    }

    private void Decline()
    {
        MarketController.RaiseMarketItemCrownBuyoutCancel(record.id);
        cancel?.Invoke();
    }

    /// <summary>Sells the thing for pocket money. If it is no longer wanted once it has been paid, the next one costs nothing.</summary>
    private void BuildForMoney() => PaymentSDK.doCharge(QuickBuild, QuickBuildPosition, record.GetItemTitle(), () =>
    {
        if (IsWanted)
            deliver();
        else
            InventoryHelper.GrantedMarketItems?.Add(record.id, 1, "QuickBuild");
    }, Decline, Picture);

    private void BuyAll()
    {
        var price = Gems;
        if (price < 1 || purse.GetCount(InventoryHelper.HardCurrency) < price)
            Pay(price);
        else
            InventoryHelper.ConfirmCurrencyDeduction(InventoryHelper.HardCurrency, price, purse, () => Pay(price));
    }

    private void Pay(int price)
    {
        if (!IsWanted)
            return;
        var spent = 0;
        if (InventoryHelper.DeductRequirements(costs, purse, ref spent, [], "MarketBuyThrough"))
        {
            MarketController.RaiseMarketCrownBuyout(InventoryHelper.HardCurrency, spent, category, record.id, null);
            deliver();
            return;
        }
        cancel?.Invoke();
        TellOfGems(price);
    }

    private void TellOfGems(int price) =>
        WQEngineNotifications.RaiseNeedMorePremiumCurrency("market", record.id, price, null, closeAllDialog: true, InventoryHelper.HardCurrency);
}
