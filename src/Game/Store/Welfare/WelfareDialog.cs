namespace Shopvane;

/// <summary>The month's calendar, the praise fund and the pack for newcomers. It opens where something can be taken.</summary>
public sealed class WelfareDialog : Component
{
    public Checkbox everyDay, growUp, freshMan;

    /// <summary>One for each tab.</summary>
    public SceneObject[] pages = [];

    public WQAlertBadge everyDayBadge, growUpBadge;

    public override void Awake() => WQEngineNotifications.AlertManagerUpdate += ShowBadges;

    public override void OnDestroy() => WQEngineNotifications.AlertManagerUpdate -= ShowBadges;

    public override void Start()
    {
        Checkbox[] tabs = [everyDay, growUp, freshMan];
        for (var i = 0; i < tabs.Length; i++)
        {
            var page = pages[i];
            page.Active = false;
            tabs[i].OnChanged = isOn => page.Active = isOn;
        }
        FirstTab().IsOn = true;
        ShowBadges();
    }

    private Checkbox FirstTab()
    {
        if (MonthCardRewardManager.CanCollect)
            return everyDay;
        if (WelfareGiftManager.Waiting > 0 || !WelfareGiftManager.GiftBuyed(WelfareGiftType.Chengzhang))
            return growUp;
        return WelfareGiftManager.GiftBuyed(WelfareGiftType.Xinshou) ? everyDay : freshMan;
    }

    private void ShowBadges()
    {
        everyDayBadge.UpdateNumAlerts(MonthCardRewardManager.CanCollect ? 1 : 0);
        growUpBadge.UpdateNumAlerts(WelfareGiftManager.GrowUpRewardList.Count(static reward => reward.CanCollect));
    }
}
