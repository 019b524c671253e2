namespace Shopvane;

/// <summary>
/// The month's calendar, the praise fund, the pack for newcomers, all other packs and the little farm's robot.
/// It opens on a page where something can be taken.
/// </summary>
public sealed class WelfareDialog : Component
{
    public Checkbox everyDay, growUp, freshMan, packs, robot;

    /// <summary>One page for each tab.</summary>
    public SceneObject[] pages = [];

    public WQAlertBadge everyDayBadge, growUpBadge, packsBadge;

    public override void Awake() => WQEngineNotifications.AlertManagerUpdate += ShowBadges;

    public override void OnDestroy() => WQEngineNotifications.AlertManagerUpdate -= ShowBadges;

    public override void Start()
    {
        Checkbox[] tabs = [everyDay, growUp, freshMan, packs, robot];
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
        if (WelfareGiftManager.WaitingShares > 0)
            return packs;
        if (WelfareGiftManager.Waiting > 0 || !WelfareGiftManager.GiftBuyed(WelfareGiftType.Chengzhang))
            return growUp;
        return WelfareGiftManager.GiftBuyed(WelfareGiftType.Xinshou) ? everyDay : freshMan;
    }

    private void ShowBadges()
    {
        everyDayBadge.UpdateNumAlerts(MonthCardRewardManager.CanCollect ? 1 : 0);
        packsBadge.UpdateNumAlerts(WelfareGiftManager.WaitingShares);
        growUpBadge.UpdateNumAlerts(WelfareGiftManager.GrowUpRewardList.Count(static reward => reward.CanCollect));
    }
}
