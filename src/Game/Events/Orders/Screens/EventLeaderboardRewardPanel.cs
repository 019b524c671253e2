namespace Shopvane;

/// <summary>Shows what each place wins, how far it is to the next better prize, and the prize for everybody who has collected enough points.</summary>
public class EventLeaderboardRewardPanel : Component, IWQEventUI
{
    public Grid RewardCells;
    public Slider ProgressBar;
    public Label ProgressTip, BonusRewardTitle, BonusRewardAmountLabel, progressLabel;
    public Sprite BonusIcon;
    public SceneObject bonusTick;

    private OfferEvent? orders;

    public override void Awake() => OfferEvent.StandingsChanged += OnStandingsChanged;

    public override void OnDestroy() => OfferEvent.StandingsChanged -= OnStandingsChanged;

    public void Setup(WQEvent currentEvent)
    {
        orders = currentEvent as OfferEvent;
        if (orders == null)
            return;
        RewardCells.Fill<EventLeaderboardRewardCell, PrizePlaces>(orders.Places, (cell, places) => cell.Setup(places, orders.Rank));
        ProgressTip.Text = Tip(orders);
        ShowBonus();
    }

    private static string Tip(OfferEvent orders)
    {
        if (orders.IsTimeOver())
            return orders.LastWords;
        if (orders.Places.FindLast(places => places.Last < orders.Rank) is not { } next)
            return VLoc.T("Dialogs", orders.Rank > 0 ? "Event003_LeaderboardReward_TipTopTier" : "Event003_LeaderboardReward_TipDefault") ?? "";
        // The player stands before others with as many points, so there is no need to have more.
        var missing = orders.Standings[next.Last - 1].value - orders.Own!.value;
        return missing > 0
            ? VLoc.T2("Dialogs", "Event003_LeaderboardReward_TipPointsToTier", "count", missing, "tierName", next.Name) ?? ""
            : VLoc.T("Dialogs", "Event003_LeaderboardReward_TipDefault") ?? "";
    }

    private void OnStandingsChanged(OfferEvent changed)
    {
        if (changed == orders)
            Setup(changed);
    }

    private void ShowBonus()
    {
        if (EventMerchantComponent.Instance.Alive() is not { Bonus: { rewards: [var reward, ..], tasks: [var task, ..] } bonus } merchant)
            return;
        var isCollected = bonus.runtimeState == ProtoQuestState.Complete;
        var title = isCollected ? "Event003_LeaderboardReward_BonusRewardCompleteTitle" : "Event003_LeaderboardReward_BonusRewardBody";
        BonusRewardTitle.Text = VLoc.T2("Dialogs", title, "count", task.amount) ?? "";
        BonusIcon.SetSpriteToFit(Prize.IconOf(reward.item!));
        BonusRewardAmountLabel.Text = LocaleFormatter.formatNumber(reward.amount);
        bonusTick.Active = isCollected;
        ProgressBar.Value = Math.Min(1f, (float)merchant.TotalPoints / Math.Max(1, task.amount));
        progressLabel.Text = $"{LocaleFormatter.formatNumber(Math.Min(merchant.TotalPoints, task.amount))}/{LocaleFormatter.formatNumber(task.amount)}";
    }
}
