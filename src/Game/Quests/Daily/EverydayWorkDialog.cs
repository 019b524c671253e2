namespace Shopvane;

/// <summary>What can be done today, and the chests that the points of it open.</summary>
public class EverydayWorkDialog : Component
{
    public Grid rows;
    public Slider progress;
    public Label points;

    /// <summary>Each stands on the bar at its points.</summary>
    public EverydayWorkRweardUIItem[] rewards = [];

    public override void Awake()
    {
        EverydayWorkManager.OnWorkItemDoneEvent += UpdateWrokReward;
        EverydayWorkManager.OnWorkRewardGetEvent += UpdateWrokReward;
    }

    public override void OnDestroy()
    {
        EverydayWorkManager.OnWorkItemDoneEvent -= UpdateWrokReward;
        EverydayWorkManager.OnWorkRewardGetEvent -= UpdateWrokReward;
    }

    public override void Start()
    {
        InitEverydayWork();
        UpdateWrokReward();
    }

    /// <summary>What is done already comes last.</summary>
    public void InitEverydayWork() => rows.Fill<EverydayWorkUIItem, EverydayWorkItem>(
        EverydayWorkConfigManager.instance.workConfig.Where(static work => work.IsPossible && (work.id != (int)EverydayWorkType.分享 || GameCenter.Instance is { isShowWXShare: true }))
            .OrderBy(static work => EverydayWorkManager.Instance!.getTaskDoneTimes(work.id) >= work.times),
        static (row, work) => row.Init(work));

    /// <summary>The chests that can be opened, and what is left to do for the next ones.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        var (manager, config) = (EverydayWorkManager.Instance!, EverydayWorkConfigManager.instance);
        var chests = config.workReward.Where(manager.isCanRewardGet).Select(reward => new Deed("chest_" + reward.id, "chest-gold-closed", GameText.Of("ui_TodaysWork"), manager.getPoint(), reward.needPoint)
        {
            Rewards = [(reward.rewardItem, reward.Amount)],
            Collect = place => EverydayWorkRweardUIItem.Collect(reward, place),
        });
        var works = config.workConfig.Where(work => work.IsPossible && manager.getTaskDoneTimes(work.id) < work.times).Select(work =>
            new Deed(DeedCounter.KeyOf((EverydayWorkType)work.id), work.Icon, GameText.Of(work.description), manager.getTaskDoneTimes(work.id), work.times)
            {
                Rewards = [("work-point", (work.times - manager.getTaskDoneTimes(work.id)) * work.point)],
                Lead = () => EverydayWorkGuide.Lead((EverydayWorkType)work.id),
            });
        return [.. chests, .. works];
    }

    public void UpdateWrokReward()
    {
        var manager = EverydayWorkManager.Instance!;
        progress.Value = manager.getNormalizedPoint();
        points.Text = GameText.Of("ui_WorkPoints", manager.getPoint());
        var config = EverydayWorkConfigManager.instance;
        var next = config.workReward.FirstOrDefault(manager.isCanRewardGet);
        foreach (var (cell, reward) in rewards.Zip(config.workReward))
        {
            cell.Owner.LocalPosition = cell.Owner.LocalPosition with { X = progress.width * ((float)reward.needPoint / config.workRewardMaxPoint - 0.5f) };
            cell.Init(reward, isNext: reward == next);
        }
    }
}
