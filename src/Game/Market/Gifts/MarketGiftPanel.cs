namespace Shopvane;

/// <summary>The month's gift: what it brings at once and every day, and then today's share.</summary>
public class MarketGiftPanel : Component
{
    private MarketGift m_MarketGift;

    public SceneObject BtnBuy, BtnCollect, BtnLater;

    /// <summary>Today's share was collected.</summary>
    public SceneObject BtnAlreadyGet;

    public Label lblBtnBuy, lblLeftDays;
    public GiftPackageItem[] atOnce = [], daily = [];

    /// <summary>One mark for each day; its first child is their template.</summary>
    public Grid days;

    public void Setup(MarketGift gift)
    {
        m_MarketGift = gift;
        lblBtnBuy.Text = PayConstant.PriceText(gift.payId);
        GiftPackageItem.ShowAll(atOnce, gift.buyingItems);
        GiftPackageItem.ShowAll(daily, gift.dailyItems!);
        UpdateMsg();
    }

    [Callable]
    public void OnConfirm()
    {
        if (!m_MarketGift.IsBuyed)
            m_MarketGift.Buy(() =>
            {
                m_MarketGift.Begin();
                // The window may be closed by now.
                if (this != null)
                    UpdateMsg();
            });
    }

    [Callable]
    public void OnCollect()
    {
        m_MarketGift.Collect();
        UpdateMsg();
    }

    private void UpdateMsg()
    {
        var (left, waits) = (m_MarketGift.LeftDays, m_MarketGift.CollectToday());
        BtnBuy.Active = BtnLater.Active = left == 0;
        BtnCollect.Active = waits;
        BtnAlreadyGet.Active = left > 0 && !waits;
        lblLeftDays.Text = GameText.Of("gift_days", left == 0 ? MarketGift.Days : left);
        // A day is over once its share was collected.
        var over = left == 0 ? 0 : MarketGift.Days - left + (waits ? 0 : 1);
        days.Fill<GiftDayMark, bool>(Enumerable.Range(0, MarketGift.Days).Select(day => day < over), static (mark, isOver) => mark.tick.Active = isOver);
    }
}
