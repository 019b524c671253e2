namespace Shopvane;

/// <summary>The window of the month card: what it brings at once and every day and, once it is bought, today's gift.</summary>
public class MarketGiftPanel : Component
{
    private MarketGift m_MarketGift;

    public SceneObject BtnBuy, BtnCollect, BtnLater;

    /// <summary>Shown once today's gift has been collected.</summary>
    public SceneObject BtnAlreadyGet;

    /// <summary>The parts shown until the card is bought, and while it lasts.</summary>
    public SceneObject before, running;

    public Label lblBtnBuy, lblLeftDays, overLabel;

    /// <summary>Say what comes tomorrow: the first while the card lasts, the other once today's gift has been collected.</summary>
    public Label moreLabel, tomorrowLabel;

    public GiftPackageItem[] atOnce = [], daily = [], today = [];

    /// <summary>One mark for each day; its first child is their template.</summary>
    public Grid days;

    public void Setup(MarketGift gift)
    {
        m_MarketGift = gift;
        PocketMoneyPill.ShowPrice(lblBtnBuy, gift.payId);
        GiftPackageItem.ShowAll(atOnce, gift.Goods);
        GiftPackageItem.ShowAll(daily, gift.TodaysGoods);
        GiftPackageItem.ShowAll(today, gift.TodaysGoods);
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
        m_MarketGift.Collect(today[0].Owner.Position);
        UpdateMsg();
    }

    private void UpdateMsg()
    {
        var (left, waits) = (m_MarketGift.LeftDays, m_MarketGift.CollectToday());
        BtnBuy.Active = BtnLater.Active = before.Active = left == 0;
        running.Active = left > 0;
        BtnCollect.Active = waits;
        BtnAlreadyGet.Active = left > 0 && !waits;
        // A day is over once its gift has been collected.
        var over = left == 0 ? 0 : MarketGift.Days - left + (waits ? 0 : 1);
        lblLeftDays.Text = GameText.Of("gift_days", left);
        var isLast = left == 1;
        moreLabel.Text = GameText.Of(isLast ? "gift_month_end" : "gift_month_more");
        tomorrowLabel.Text = GameText.Of(isLast ? "gift_last" : "gift_tomorrow");
        overLabel.Text = GameText.Of("gift_days_over", over, MarketGift.Days);
        days.Fill<GiftDayMark, int>(Enumerable.Range(0, MarketGift.Days), (mark, day) =>
        {
            mark.tick.Active = day < over;
            mark.today.Active = waits && day == over;
        });
    }
}
