namespace Shopvane;

/// <summary>A card of the welfare window: a pack in one of its sizes, or what a pack for a month brings today.</summary>
public sealed class WelfareGiftPackageDialog : Component
{
    public Label gift_title_label, gift_desc_label, btn_buy_label;
    public GiftPackageItem[] items = [];

    /// <summary>Shown if the pack can be bought, if something can be collected, and if neither is possible.</summary>
    public SceneObject buy_obj, collect_obj, alreadyGet_obj;

    public Label btn_alreadyGet_label;

    private WelfareGift pack;
    private AwardItem offer;
    private PacksPage page;

    public void SetUp(WelfareGift gift, AwardItem size, PacksPage parent)
    {
        (pack, offer, page) = (gift, size, parent);
        var (isRunning, canCollect) = (pack.isMonth && pack.IsBuyed, pack.isMonth && pack.Pass.CanCollect);
        gift_title_label.Text = GameText.Of(pack.name);
        gift_desc_label.Text = isRunning ? GameText.Of("gift_days", pack.Pass.LeftDays) : GameText.Of(pack.desc);
        PocketMoneyPill.ShowPrice(btn_buy_label, offer.PayId);
        GiftPackageItem.ShowAll(items, isRunning ? offer.nextItems ?? [] : offer.Goods);
        collect_obj.Active = canCollect;
        alreadyGet_obj.Active = !canCollect && (isRunning || pack.IsOnlyOnce && pack.IsBuyed);
        buy_obj.Active = !canCollect && !alreadyGet_obj.Active;
        btn_alreadyGet_label.Text = isRunning
            ? GameText.Of(pack.Pass.LeftDays == 1 ? "gift_last" : "gift_tomorrow")
            : VLoc.T("Dialogs", "Welfare_Yours") ?? "";
    }

    [Callable]
    public void OnConfirmClick()
    {
        if (collect_obj.Active)
            pack.CollectShare(Owner.Position);
        else if (buy_obj.Active)
            pack.Buy(offer, offer.nowItmes![0].Icon, ShowAgain);
        ShowAgain();
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }

    /// <summary>Shows the page again, unless the window was closed meanwhile.</summary>
    private void ShowAgain()
    {
        if (page != null)
            page.Show();
    }
}
