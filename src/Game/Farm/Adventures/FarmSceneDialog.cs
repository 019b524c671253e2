namespace Shopvane;

/// <summary>
/// The window around a place to explore. While nobody is there the player chooses who goes, sees what this team may find, and pays the
/// entry; while somebody is, it shows how long that takes and brings them home for gems.
/// </summary>
public partial class FarmSceneDialog : Component
{
    /// <summary>What is shown while the player chooses who goes, and while they are out.</summary>
    public SceneObject ModeBasicGroup, ModeTimerGroup;

    /// <summary>The name and stars over the place, moved to where the panels leave room.</summary>
    public SceneObject heading;

    public Label NameLabel;
    public MasteryStars stars;
    public SceneObject HelpButton;
    public CloseUp closeUp;
    public OwnLand ownLand;

    /// <summary>How far beside the place the camera looks, in the world, so that the place isn't hidden by the panels.</summary>
    public Vector3 besidePanels, abovePanel;

    public Label HintLabel1, ExploreLabel;
    public SceneObject ExploreButton;
    public SceneObject PedestalTemplate;
    public Grid ScrollGrid, RequirementGroup;
    public SceneObject RequirementBuyButton;
    public Label RequirementCostLabel;
    public FarmSceneRewards RewardGroup, FastFinishRewards;

    public Label FastFinishTimeLabel, FastFinishCostLabel;
    public Slider FastFinishProgress;
    public Grid TeamGrid;

    private const float HeadingBesidePanels = -200f;

    private readonly List<SceneObject> _pedastals = [];
    private RuinBehavior _ruinObject;
    private FarmSceneSlots _farmHandSlots;
    private bool _closing;

    /// <summary>Whether a lesson runs here: only its own hero and friends can be chosen then.</summary>
    [Runtime] public bool ForcedFlow { get; set; }

    /// <summary>Whether the player is guided, as through the first exploration.</summary>
    private bool IsGuided => ForcedFlow || InventoryHelper.GetFlag(RuinBehavior.AllAdventures) == 0;

    public void Setup(RuinBehavior ruin)
    {
        _ruinObject = ruin;
        var record = ruin.ProtoData!;
        ForcedFlow = Lessons.IsFTUEActive() && (ruin.IsPrizedAnimal || ruin.RecordId == "Sunny_Glade_01");
        WQToaster.DismissAllToasters();
        NameLabel.Text = record.GetItemTitle();
        stars.Owner.Active = HelpButton.Active = ruin.IsPrizedAnimal;
        stars.Show(ruin, ruin.MasteryPoints);
        ownLand.Show(ruin.Owner, ruin.Landscape);
        ModeBasicGroup.Active = !ruin.IsExploring;
        ModeTimerGroup.Active = ruin.IsExploring;
        if (ruin.IsExploring)
            ShowTeam();
        else
            ShowChoice(record);
        var aside = ruin.IsExploring ? abovePanel : besidePanels;
        heading.LocalPosition = new Vector3(ruin.IsExploring ? 0f : HeadingBesidePanels, 0f, 0f);
        closeUp.LookAt(ruin.Sight + aside, ruin.CameraDistance);
    }

    public override void Awake() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    public override void Update()
    {
        if (_closing || _ruinObject == null)
            return;
        if (ModeTimerGroup.Active)
            ShowTime();
        else
            UpdatePedastals();
    }

    [Callable]
    public void OnPayToRush() => _ruinObject.FastFinish!.BuyFastFinish(() =>
    {
        _ruinObject.PerformFastFinish();
        if (this != null)
            Close();
    });

    [Callable]
    public void OnTapHelp() => WQUIManager.Instance?.OpenCustomDialog<PrizedAnimalHelp>()?.Setup(_ruinObject);

    [Callable]
    public void OnDialogClosing()
    {
        _closing = true;
        HideGuide();
        foreach (var pedestal in _pedastals)
            pedestal.Active = false;
    }

    private void Close() => WQUIManager.CloseDialog(Owner);

    private void ShowTeam()
    {
        var heroes = HeroManager.Instance!.GetHeroesAtLocation(_ruinObject.RecordId);
        TeamGrid.Fill<FarmSceneFarmHandCell, string>(heroes, static (card, hero) => card.Setup(hero));
        FastFinishRewards.Setup(_ruinObject);
        FastFinishRewards.ShowFor(heroes, atOnce: true);
        ShowTime();
    }

    private void ShowTime()
    {
        var seconds = _ruinObject.SecondsRemainingForExploration;
        if (seconds < 1)
        {
            Close();
            return;
        }
        var text = _ruinObject.IsPrizedAnimal ? "PrizedAnimal_FastFinish" : "Adventure_FastFinish";
        FastFinishTimeLabel.Text = VLoc.T2("Dialogs", text, "time", WQTime.SecondsAsFormattedString(seconds)) ?? "";
        FastFinishCostLabel.Text = $"{_ruinObject.FastFinish!.GetFastFinishCost()}";
        FastFinishProgress.Value = _ruinObject.FastFinish.Progress;
    }

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is null or "currency" && _farmHandSlots is not null && !_closing)
            RefreshExploreButton();
    }
}
