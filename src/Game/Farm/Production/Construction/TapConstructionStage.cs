namespace Shopvane;

/// <summary>The building is done: a tap takes the scaffold away.</summary>
public class TapConstructionStage : ConstructionStage
{
    private const string FarmStand = "Market_Stand_01", FarmStandLesson = "FTUE_MarketSell_01";

    public string completedPickIconName = "tick";

    /// <summary>Stands before the site while that waits for the tap.</summary>
    public ConstructionGiftBox? giftBox;

    /// <summary>Where the gift box stands, from the site.</summary>
    public Vector3 giftPlace;

    private ConstructionGiftBox? _box;

    private WQGuitarPick? _guitarPick;

    public override string saveName => "tap";

    /// <summary>Whether the site's bubble calls for the player.</summary>
    protected virtual bool IsWaiting => IsActive && Unlocked;

    /// <summary>Whether the stand can't be opened yet, as the lesson about it still has to lead the player there.</summary>
    private bool WaitsForLesson =>
        Building.Alive()?.ProtoInstanceName == FarmStand
        && WQQuestManager.Instance?.GetQuest(FarmStandLesson) is { } lesson
        && (lesson.runtimeState == ProtoQuestState.Idle || IsLeadingHere(lesson));

    public override void OnDestroy() => RemoveBubble();

    public override void Update()
    {
        if (!IsWaiting)
            RemoveBubble();
        else if (_guitarPick == null)
        {
            _guitarPick = SpawnBubble(completedPickIconName);
            PlaceBox();
        }
        // The player may move the site.
        if (_box != null)
            _box.Owner.Position = Owner.Position + giftPlace;
    }

    public override void OnInteract()
    {
        if (!IsActive || WaitsForLesson)
            return;
        RemoveBubble();
        CompleteStage();
    }

    protected override void OnActivated()
    {
    }

    private static bool IsLeadingHere(ProtoQuest lesson) =>
        lesson.onStartActionSequence?.Actions.Exists(static action => action is PanCameraAction && !action.IsComplete()) == true;

    private void PlaceBox()
    {
        if (giftBox == null || _box != null)
            return;
        // The box isn't part of the site, as it still springs away when the site is gone.
        _box = Instantiate(giftBox, Owner.Parent);
        _box.touchCallBack = OnInteract;
    }

    private void RemoveBubble()
    {
        _box.Alive()?.Dismiss();
        _box = null;
        if (_guitarPick != null)
            _guitarPick.Remove();
    }
}
