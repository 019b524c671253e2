namespace Shopvane;

/// <summary>A day of the calendar.</summary>
public sealed class MonthCardRewardItemCell : Component
{
    private const float Past = 0.4f, OtherMonth = 0.5f;

    public Panel look;
    public Sprite ItemIcon;
    public Label curDayText, ItemCountText, timesLabel;

    /// <summary>
    /// Shown if the gift was taken, if it was missed, if it is today's and waits, if the day belongs to another month, and if the gift counts more than once.
    /// </summary>
    public SceneObject GetUIObj, UnGetUIObj, FingerTip, otherMonthBlock, times;

    private DateTime _date;
    private Action changed;

    public void setUp(DateTime date, Action onChanged)
    {
        (_date, changed) = (date, onChanged);
        var (today, gift, count) = (MonthCardRewardManager.Today, MonthCardRewardManager.getRewradItem(date).Gift, MonthCardRewardManager.Times(date));
        var (isTaken, isOther) = (MonthCardRewardManager.isGetRewardItem(date), date.Month != today.Month);
        ItemIcon.SetSpriteToFit(gift.Icon);
        curDayText.Text = $"{date.Day}";
        ItemCountText.Text = "×" + LocaleFormatter.formatNumber(gift.amount);
        GetUIObj.Active = isTaken && !isOther;
        UnGetUIObj.Active = !isTaken && !isOther && date < today;
        FingerTip.Active = date == today && MonthCardRewardManager.CanCollect;
        otherMonthBlock.Active = isOther;
        times.Active = count > 1 && !isOther && date >= today;
        timesLabel.Text = "×" + count;
        look.alpha = isOther ? OtherMonth : date < today || isTaken ? Past : 1f;
    }

    [Callable]
    public void OnRewardItemClicked()
    {
        var today = MonthCardRewardManager.Today;
        if (_date > today)
            MarketTools.Notice("GNotice13");
        else if (_date < today)
            return;
        else if (!MonthCardRewardManager.CanCollect)
            MarketTools.Notice("GNotice14");
        else
        {
            MonthCardRewardManager.Collect(ItemIcon.Owner.Position);
            changed();
        }
    }
}
