namespace Shopvane;

/// <summary>The window in which the finds of an exploration leap out. The player taps each one, and gets them all with the last.</summary>
public class FarmSceneCollectDialog : Component
{
    private const int Most = 8;

    /// <summary>The distance between finds, the smaller one for more than six of them, and how much lower the outer ones hang.</summary>
    private const float Gap = 178f, GapOfMany = 146f, Sag = 0.00045f;

    private const float StarSeconds = 0.5f;

    public Label Title;
    public SceneObject RewardGroup, RewardCell, CollectLabel;
    public MasteryStars stars;
    public CloseUp closeUp;
    public OwnLand ownLand;

    /// <summary>How far beside the place the camera looks, as <see cref="FarmSceneDialog.abovePanel"/>.</summary>
    public Vector3 aside;

    private readonly List<FarmSceneCollectReward> finds = [];
    private RuinBehavior site;
    private Action onComplete;
    private int shownMastery;
    private bool isOver;

    /// <summary>Raised when the finds appear, for their sound.</summary>
    public static event Action? OnAdventureCollectOpen;

    public void Setup(RuinBehavior ruin, Action whenDone)
    {
        (site, onComplete, shownMastery) = (ruin, whenDone, ruin.MasteryPoints);
        Title.Text = ruin.ProtoData!.GetItemTitle();
        CollectLabel.Active = false;
        stars.Owner.Active = ruin.IsPrizedAnimal;
        stars.Show(ruin, shownMastery);
        ownLand.Show(ruin.Owner, ruin.Landscape);
        closeUp.LookAt(ruin.Sight + aside, ruin.CameraDistance);
        OnAdventureCollectOpen?.Invoke();
        var heroes = HeroManager.Instance!.GetHeroesAtLocation(ruin.RecordId);
        var rewards = LootTableManager.Instance!.PeekDoobers(ruin.LootTableId, heroes, 1);
        Drop([.. ruin.InOrder(rewards.Keys).Where(static item => ItemManager.Instance?.GetItem(item) is not null).Take(Most)], rewards);
    }

    public override void Update()
    {
        if (isOver || site == null)
            return;
        site.StartDoobering();
        CollectLabel.Active = finds.TrueForAll(static find => find.ReadyToCollect) && finds.Exists(static find => !find.IsTaken);
        if (!finds.TrueForAll(static find => find.Collected))
            return;
        isOver = true;
        StartRoutine(End());
    }

    /// <summary>Takes all finds at once, for a tap beside them.</summary>
    [Callable]
    public void OnTapBeside() => finds.ForEach(static find => find.OnTapReward());

    /// <summary>Gives the player all finds, even if the window closes before the last one was tapped.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        isOver = true;
        onComplete?.Invoke();
    }

    private void Drop(List<string> items, Dictionary<string, int> amounts)
    {
        var gap = items.Count > 6 ? GapOfMany : Gap;
        foreach (var (i, item) in items.Index())
        {
            var x = (i - (items.Count - 1) / 2f) * gap;
            InventoryHelper.Flags?.Add($"fromPOI{site.RecordId}{item}", amounts[item], "FarmSceneAchievements");
            InventoryHelper.Flags?.Add("fromPOI" + item, amounts[item], "FarmSceneAchievements");
            var find = Instantiate(RewardCell, RewardGroup).Get<FarmSceneCollectReward>()!;
            (find.Owner.Name, find.Owner.Active) = (item, true);
            find.DooberTarget = item == RuinBehavior.Mastery ? stars.Owner : null;
            find.Setup(item, amounts[item], new Vector3(x, -Sag * x * x, 0f), i * 0.2f);
            finds.Add(find);
        }
    }

    private IEnumerator End()
    {
        if (site.IsPrizedAnimal)
        {
            var total = site.MasteryPoints + site.GetMasteryAddedAfterTend();
            Tween.Value(() => shownMastery, points => stars.Show(site, shownMastery = (int)points), total, StarSeconds, this);
            yield return Wait.Seconds(StarSeconds + 0.2f);
            if (site.ShouldLevelUpMasteryAfterTend() && WQUIManager.Instance?.OpenCustomDialog<MasteryLevelUp>() is { } levelUp)
            {
                levelUp.Setup(site);
                yield return Wait.Until(() => levelUp == null);
            }
        }
        WQUIManager.CloseDialog(Owner);
    }
}
