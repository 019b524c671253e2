namespace Shopvane;

/// <summary>Today's work, and the chests that its points open.</summary>
public class EverydayWorkDialog : Component
{
    /// <summary>The work that is nearest to its goal.</summary>
    public EverydayWorkUIItem first;

    public Grid rows;
    public Slider progress;
    public Label points;

    /// <summary>The chests, each at its points on the bar.</summary>
    public EverydayWorkRweardUIItem[] rewards = [];

    /// <summary>Set when the list must be filled again: a quest or goal that counts the same work has got further, was collected, or is new.</summary>
    private bool isOld;

    public override void Awake()
    {
        WQEngineNotifications.QuestVisible += OnQuestVisible;
        WQEngineNotifications.DeedDone += OnDeed;
        EverydayWorkManager.OnWorkItemDoneEvent += UpdateWrokReward;
        EverydayWorkManager.OnWorkItemDoneEvent += InitEverydayWork;
        EverydayWorkManager.OnWorkRewardGetEvent += UpdateWrokReward;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.QuestVisible -= OnQuestVisible;
        WQEngineNotifications.DeedDone -= OnDeed;
        EverydayWorkManager.OnWorkItemDoneEvent -= UpdateWrokReward;
        EverydayWorkManager.OnWorkItemDoneEvent -= InitEverydayWork;
        EverydayWorkManager.OnWorkRewardGetEvent -= UpdateWrokReward;
    }

    public override void Start()
    {
        InitEverydayWork();
        UpdateWrokReward();
    }

    public override void Update()
    {
        if (isOld)
            InitEverydayWork();
    }

    /// <summary>Whether the player has this page yet, with a line for a deed.</summary>
    public static bool Shows(string key) =>
        EverydayWorkConfigManager.instance.workConfig.Any(work => DeedCounter.KeyOf((EverydayWorkType)work.id) == key && IsShown(work))
        && HudEntry.In(HudGroup.Book).Any(static page => page is { Dialog: nameof(EverydayWorkDialog), IsOpen: true, IsKnown: true });

    /// <summary>
    /// Fills the list. A quest or goal that counts the same work and is nearer takes the line until it is reached. What
    /// can be collected comes first, what has to wait comes later, and what is done comes last.
    /// </summary>
    public void InitEverydayWork()
    {
        isOld = false;
        var lines = BookNow.Gather();
        var works = EverydayWorkConfigManager.instance.workConfig.Where(IsShown)
            .Select(work => (Work: work, Line: lines.Find(line => line.Key == DeedCounter.KeyOf((EverydayWorkType)work.id))))
            .OrderBy(static row => row.Line switch { null => 3, { IsReady: true } => 0, { } open => open.Main.Delay() is null ? 1 : 2 })
            .ThenByDescending(static row => row.Line?.Progress)
            .ToList();
        first.Init(works[0].Work, works[0].Line);
        rows.Fill<EverydayWorkUIItem, (EverydayWorkItem Work, DeedLine? Line)>(works.Skip(1), static (row, one) => row.Init(one.Work, one.Line));
    }

    /// <summary>The chests that can be opened, also from earlier days, and what is left to do for the next ones.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        var (manager, config) = (EverydayWorkManager.Instance!, EverydayWorkConfigManager.instance);
        var chests = config.workReward.Where(manager.isCanRewardGet).Select(reward =>
            new Deed("work_chest", "chest-gold-closed", GameText.Of("ui_TodaysWork"), manager.getPoint(), reward.needPoint)
            {
                Rewards = [(reward.rewardItem, reward.Amount)],
                Collect = place => EverydayWorkRweardUIItem.Collect(reward, place),
            });
        Deed[] old = manager.Left is { Count: > 0 } left
            ? [new Deed("work_left", "chest-gold-closed", GameText.Of("ui_WorkLeft"), 1, 1)
            {
                Rewards = Prize.Amounts(left),
                Collect = place => manager.OpenLeft(place.Position),
            }]
            : [];
        var works = config.workConfig.Where(work => manager.getTaskDoneTimes(work.id) < work.times && work.IsPossible).Select(work =>
            new Deed(DeedCounter.KeyOf((EverydayWorkType)work.id), work.Icon, GameText.Of(work.description), manager.getTaskDoneTimes(work.id), work.times)
            {
                Rewards = [(EverydayWorkItem.Point, work.times * work.point)],
                Lead = () => EverydayWorkGuide.Lead((EverydayWorkType)work.id),
                Delay = () => EverydayWorkGuide.DelayOf((EverydayWorkType)work.id),
            });
        return [.. old, .. chests, .. works];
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

    private static bool IsShown(EverydayWorkItem work) =>
        work.IsPossible && (work.id != (int)EverydayWorkType.分享 || GameCenter.Instance is { isShowWXShare: true });

    private void OnQuestVisible(string quest, bool isVisible) => isOld = true;

    private void OnDeed(DeedKind kind, int amount, long which) => isOld = true;
}
