namespace Shopvane;

/// <summary>The row of a mission: its progress, the next reward, and the button that collects it.</summary>
public class missionItem : Component
{
    public Label missonName;
    public Sprite icon;
    public Slider missonProcess;

    /// <summary>One star for each goal, evenly spaced along the bar. Those of goals that are still ahead are grey.</summary>
    public Sprite[] stars = [];
    public SceneObject btnCollect, btnUnComplete, btnAllComplete;
    public Label Curprogress;
    public Sprite rewardIcon;
    public Label rewardAmount;

    /// <summary>Tells when the mission can be done, in place of the button that leads there.</summary>
    public Label delay;

    /// <summary>The frame around a mission with a reward to collect.</summary>
    public SceneObject rim;

    [Runtime] public MarketMission Curmisson;

    public void SetUp(MarketMission mission)
    {
        Curmisson = mission;
        missonName.Text = GameText.Of(mission.name ?? "");
        icon.SetSpriteToFit(mission.icon);
        updateData();
    }

    [Callable]
    public void OnGo() => Curmisson.Way.Lead();

    [Callable]
    public void OnclickCollect()
    {
        BookNow.Collect(Curmisson.Key, rewardIcon.Owner);
        GetInParents<MarketMissionPanel>()!.Init();
    }

    private void updateData()
    {
        var goals = Curmisson.misstionNum;
        var (count, reached, level) = (Curmisson.missonCompleteNum, Curmisson.Reached, Curmisson.level);
        var goal = goals[Math.Min(reached, goals.Length - 1)];
        Curprogress.Text = $"{LocaleFormatter.formatNumber(Math.Min(count, goal))}/{LocaleFormatter.formatNumber(goal)}";
        missonProcess.Value = Progress(goals, count, reached);
        for (var i = 0; i < stars.Length; i++)
            stars[i].gray = i >= reached;
        var isDone = level >= goals.Length;
        btnCollect.Active = rim.Active = Curmisson.IsRewardWaiting;
        Delay.Show(btnUnComplete, delay, !isDone && !btnCollect.Active, () => Curmisson.Way.Delay);
        btnAllComplete.Active = isDone;
        rewardIcon.Owner.Active = rewardAmount.Owner.Active = !isDone;
        if (isDone)
            return;
        var reward = Curmisson.NextReward;
        rewardIcon.SetSprite(reward.Icon, keepOldScale: true);
        rewardAmount.Text = LocaleFormatter.formatNumber(reward.amount);
    }

    // The goals are further and further apart, so each takes an equal part of the bar.
    private static float Progress(int[] goals, int count, int reached)
    {
        if (reached == goals.Length)
            return 1f;
        var from = reached == 0 ? 0 : goals[reached - 1];
        return (reached + (float)(count - from) / (goals[reached] - from)) / goals.Length;
    }
}
