namespace Shopvane;

/// <summary>The stalls of others, with up to four lots in a row. Those of the valley change now and then, or at once for a gem.</summary>
public class TradeBuyPanel_New : Component
{
    private const int LotsInARow = 4;

    public Grid rows;
    public Label RefreshLabel, NoOffersLabel;
    public SceneObject SpeedUpButton, spinner;
    public Label SpeedUpButtonLabel, refreshesLeft;

    /// <summary>Leads to more friends. Only shown among friends.</summary>
    public SceneObject? InviteButton;

    private TradingTab tab;
    private int request;
    private bool isLate;

    protected virtual TradeMarket Market => SeafarerManager_New.Instance!;

    /// <summary>The key of the text that tells when other stalls come.</summary>
    protected virtual string RefreshText => "TradePanelRefresh";

    protected virtual string NobodyText => "Trade_NobodyThere";

    protected string OfferTab => tab == TradingTab.Global ? "global" : "friends";

    public void Open(TradingTab which)
    {
        tab = which;
        Owner.Active = true;
        RefreshOffers();
    }

    public override void Update()
    {
        var isGlobal = tab == TradingTab.Global;
        RefreshLabel.Owner.Parent!.Active = isGlobal;
        SpeedUpButton.Active = refreshesLeft.Owner.Active = isGlobal;
        InviteButton.Show(!isGlobal);
        if (!isGlobal || isLate)
            return;
        var seconds = Market.SecondsUntilNextSync();
        RefreshLabel.Text = VLoc.T2("Dialogs", RefreshText, "time", WQTime.SecondsAsFormattedString(seconds)) ?? "";
        if (seconds < 1)
            RefreshOffers(isByItself: true);
    }

    [Callable]
    public void OnSpeedUpClick()
    {
        // Without stalls to replace there is nothing to pay for. The player only tries again.
        if (isLate)
        {
            if (!spinner.Active)
                RefreshOffers();
            return;
        }
        if (Market.RefreshesLeft < 1)
        {
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Trade_NoMoreToday") ?? "", 2f);
            return;
        }
        int price = WQProtoDatabase.GetSetting("SeafaringGlobalOffersRefreshCost");
        GemPurchase.Offer(price, "global_trading_timer_speedup", "", "global_trading_timer_speedup", () => Market.RefreshesLeft > 0, () =>
        {
            Market.SpeedUpNextGlobalOfferTime();
            if (this != null)
                RefreshOffers();
        });
    }

    [Callable]
    public void OnInviteClick()
    {
        WQUIManager.CloseDialog(GetInParents<WQDialog>()!.Owner);
        Haoyou.OpenAddFriendDialog(FriendTabName.FindFriendTab);
    }

    /// <returns>Whether there is anybody to buy from.</returns>
    protected virtual bool Fill(List<SellerOffers> sellers)
    {
        var stalls = sellers.SelectMany(static one => one.offers.Chunk(LotsInARow).DefaultIfEmpty([]).Select(lots => (Seller: one, Lots: lots))).ToList();
        rows.Fill<TradeBuyRow, (SellerOffers Seller, SeafarerOffer[] Lots)>(stalls, (row, stall) => row.Setup(stall.Seller, stall.Lots, OfferTab));
        rows.GetInParents<DraggablePanel>()?.ResetPosition();
        return stalls.Count > 0;
    }

    private void RefreshOffers(bool isByItself = false)
    {
        var asked = ++request;
        isLate = true;
        spinner.Active = true;
        NoOffersLabel.Owner.Active = false;
        Fill([]);
        SpeedUpButtonLabel.Text = $"{(int)WQProtoDatabase.GetSetting("SeafaringGlobalOffersRefreshCost")}";
        refreshesLeft.Text = VLoc.T2("Dialogs", "Trade_RefreshesLeft", "count", Market.RefreshesLeft) ?? "";
        Market.FetchSellers(tab, (sellers, problem) =>
        {
            // The player may have turned to another tab meanwhile.
            if (this == null || asked != request)
                return;
            Show(sellers, problem);
            // Other lots take the places of those that the player is looking at.
            if (isByItself)
                Pointer.NoteNews(rows.Owner, isSure: true);
        });
    }

    private void Show(List<SellerOffers> sellers, string? problem)
    {
        isLate = problem is not null;
        spinner.Active = false;
        // Friends with an empty stall are listed as well, after those who sell something.
        var isGlobal = tab == TradingTab.Global;
        NoOffersLabel.Owner.Active = !Fill([.. sellers.Where(one => !isGlobal || one.offers.Count > 0).OrderBy(static one => one.offers.Count == 0)]);
        NoOffersLabel.Text = problem ?? VLoc.T("Dialogs", NobodyText) ?? "";
    }
}
