namespace Shopvane;

/// <summary>A kind of daily work in the list: how far its nearest goal is, what that pays, and the way to where the work is done.</summary>
public class EverydayWorkUIItem : Component
{
    public Label descText, countText;
    public Sprite icon;
    public Slider count;

    /// <summary>The list. Its first child is the template of all rewards.</summary>
    public Grid rewards;

    public SceneObject collect, joinBtn, fishedTip;

    /// <summary>Says when the work can be done, in place of the button that leads there.</summary>
    public Label delay;

    private EverydayWorkItem item;
    private DeedLine? line;

    /// <param name="deed">The deed's line in the book; null when nothing is left to do.</param>
    public void Init(EverydayWorkItem work, DeedLine? deed)
    {
        (item, line) = (work, deed);
        var (done, goal) = deed is null ? (work.times, work.times) : (Math.Min(deed.Main.Count, deed.Main.Goal), deed.Main.Goal);
        descText.Text = deed?.Main.Text ?? GameText.Of(work.description);
        countText.Text = $"{LocaleFormatter.formatNumber(done)}/{LocaleFormatter.formatNumber(goal)}";
        count.Value = (float)done / goal;
        icon.SetSpriteToFit(work.Icon);
        var pay = MainTaskReward.From((deed?.Rewards ?? []).Concat(PointsOnTheWay()).Take(3));
        rewards.Fill<maintaskRewardItem, MainTaskReward>(pay, static (cell, reward) => cell.SetUp(reward));
        fishedTip.Active = deed is null;
        collect.Active = deed is { IsReady: true };
        Delay.Show(joinBtn, delay, deed is { IsReady: false }, () => deed!.Main.Delay());
    }

    [Callable]
    public void OnDetailClick() => WQUIManager.Instance?.OpenCustomDialog<EverydayWorkDetailDiaog>()?.Init(item);

    [Callable]
    public void OnCollect()
    {
        line!.Collect(rewards.Owner);
        GetInParents<EverydayWorkDialog>()!.InitEverydayWork();
    }

    [Callable]
    public void OnJoinClick()
    {
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        line!.Main.Lead!();
    }

    /// <summary>Today's points on the way to the goal of a quest, which doesn't mention them.</summary>
    private IEnumerable<(string Item, int Amount)> PointsOnTheWay()
    {
        if (line is null || line.Rewards.Any(static reward => reward.Item == EverydayWorkItem.Point))
            return [];
        var steps = Math.Min(line.Main.Goal - line.Main.Count, item.times - EverydayWorkManager.Instance!.getTaskDoneTimes(item.id));
        return steps > 0 ? [(EverydayWorkItem.Point, steps * item.point)] : [];
    }
}
