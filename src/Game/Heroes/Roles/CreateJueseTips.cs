namespace Shopvane;

/// <summary>A hungry companion on the farm shows what it would like to eat. The bubble leads to where companions are fed.</summary>
public class CreateJueseTips : Component
{
    private const float BubbleHeight = 6f;
    private const float SecondsBetweenLooks = 1f;

    public JueseEnum jueseType;

    private WQGuitarPick? pick;
    private string? shown;
    private double nextLook;

    private string? Wish => HasOtherThingsInMind ? null : JueseDataManager.instance?.WishOf(jueseType);

    /// <summary>Whether no wish shows: on a visit, for beginners, during the farm's lessons, and while the companion is at work.</summary>
    private bool HasOtherThingsInMind =>
        WQGameManager.VisitMode
        || WQLevelManager.CurLevel <= HerosTouch.LastLevelOfGreetings
        || FTUEManager.IsTaughtOnFarm
        || Get<BuildingHero>() is { IsIdle: false };

    public override void Update()
    {
        if (Clock.Time < nextLook)
            return;
        nextLook = Clock.Time + SecondsBetweenLooks;
        if (Wish == shown && (shown is null || pick != null))
            return;
        Hide();
        if (Wish is not { } food)
            return;
        shown = food;
        pick = WQGuitarPickManager.Instance?.SpawnPick(Owner, BubbleHeight, Currency.IconOf(food));
        if (pick != null)
            pick.ClickHandler += openJueseDialog;
    }

    public override void OnDisable() => Hide();

    public void openJueseDialog() => DialogManager.Instance?.Add(() => JueseUpDialog.Open(jueseType, JueseUpDialog.TappedOnFarm));

    private void Hide()
    {
        if (pick != null)
            pick.Remove();
        (pick, shown) = (null, null);
    }
}
