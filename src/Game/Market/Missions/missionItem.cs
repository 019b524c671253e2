namespace Shopvane;

/// <summary>A mission in the list: its progress, the next reward, and the button that fetches it.</summary>
public class missionItem : Component
{
    private const float PauseSeconds = 0.25f;

    public Label missonName;
    public Sprite icon;
    public Slider missonProcess;

    /// <summary>One for each goal, at equal distances on the bar; those of the goals reached shine.</summary>
    public Sprite[] stars = [];
    public SceneObject btnCollect, btnUnComplete, btnAllComplete;
    public Label Curprogress;
    public Sprite rewardIcon;
    public Label rewardAmount;

    [Runtime] public MarketMission Curmisson;

    public void SetUp(MarketMission mission)
    {
        Curmisson = mission;
        missonName.Text = GameText.Of(mission.name ?? "");
        icon.SetSpriteToFit(mission.icon);
        updateData();
    }

    [Callable]
    public void OnclickCollect()
    {
        var level = Curmisson.level;
        if (Curmisson.Reached <= level || level >= Curmisson.missionReward.Count)
            return;
        Curmisson.level = level + 1;
        Curmisson.isCollect0 |= level == 0;
        Curmisson.isCollect1 |= level == 1;
        Curmisson.isCollect2 |= level == 2;
        var reward = Curmisson.missionReward[level];
        if (new MarketReward(reward.name, reward.num) is { IsItem: false } other)
        {
            MarketRewardsManager.ShowRewards([other]);
            updateData();
            return;
        }
        var pickup = WQUIManager.Instance!.CreateMyDoober(reward.name, reward.num, Vector3.Zero, 0f, false, 1, 0, true).Get<MyDoober>()!;
        (pickup.pauseTime, pickup.sourceTran, pickup.flyPos) = (PauseSeconds, rewardIcon.Owner, Vector3.Zero);
        updateData();
    }

    private void updateData()
    {
        var goals = Curmisson.misstionNum;
        var (count, reached, level) = (Curmisson.missonCompleteNum, Curmisson.Reached, Curmisson.level);
        Curprogress.Text = $"{LocaleFormatter.formatNumber(count)}/{LocaleFormatter.formatNumber(goals[Math.Min(reached, goals.Length - 1)])}";
        missonProcess.Value = Progress(goals, count, reached);
        for (var i = 0; i < stars.Length; i++)
            stars[i].gray = i >= reached;
        var isDone = level >= goals.Length;
        btnCollect.Active = !isDone && reached > level;
        btnUnComplete.Active = !isDone && !btnCollect.Active;
        btnAllComplete.Active = isDone;
        rewardIcon.Owner.Active = rewardAmount.Owner.Active = !isDone;
        if (isDone)
            return;
        var reward = Curmisson.missionReward[level];
        rewardIcon.SetSprite(new MarketReward(reward.name, reward.num).Icon, keepOldScale: true);
        rewardAmount.Text = LocaleFormatter.formatNumber(reward.num);
    }

    // The goals lie ever farther apart, so each takes an equal part of the bar.
    private static float Progress(int[] goals, int count, int reached)
    {
        if (reached == goals.Length)
            return 1f;
        var from = reached == 0 ? 0 : goals[reached - 1];
        return (reached + (float)(count - from) / (goals[reached] - from)) / goals.Length;
    }
}
