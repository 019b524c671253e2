namespace Shopvane;

/// <summary>The inn, around which the heroes of other players stay. It leads to the alliance.</summary>
public class InnController : WQTouchBehavior
{
    private const float NearCorner = 100f, Room = 100f;

    public SceneObject notOfLevelForAllianceDialog, notInAllianceDialog, guestListDialog;
    public string onTapSoundId = "";

    public static event Action<InnController>? InnControllerTap;

    public static InnController? ActiveInn { get; private set; }

    public override void Attached() => ActiveInn = this;

    public override void Awake() => OnDeselect();

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        if (AllianceManager.LaunchStatus == AllianceLaunchStatus.HiddenForAppleCert)
            return true;
        InnControllerTap?.Invoke(this);
        if (!AllianceManager.IsUnlocked)
            WQUIManager.Instance?.OpenDialog(notOfLevelForAllianceDialog.Get<WQDialog>())?.Get<InnLockedDialog>()?.SetTitleLocKey("InnDialog_Title");
        else if (AllianceManager.HasRebuiltEmbassy)
            WQUIManager.Instance?.OpenDialog((AllianceManager.InAlliance ? guestListDialog : notInAllianceDialog).Get<WQDialog>());
        else
            OfferEmbassy();
        return true;
    }

    public static void OnSelect()
    {
        foreach (var guest in Guests)
            guest.SetVisibility(false);
    }

    /// <summary>Lets the guests stand about in front of the house.</summary>
    public void OnDeselect()
    {
        foreach (var guest in Guests)
        {
            guest.Owner.Position = Owner.Position - new Vector3(NearCorner + Room * Rng.Value, 0f, NearCorner + Room * Rng.Value);
            guest.SetVisibility(true);
        }
    }

    private static List<HeroBehavior> Guests => HeroManager.Instance?.VisitingHeroes ?? [];

    private static void OfferEmbassy() => WQGenericDialog.Open(
        Text("Embassy_Title"), VLoc.T2("Dialogs", "Embassy_Offer", "coins", $"{AllianceManager.EmbassyRebuildCost:N0}"), Text("Embassy_Yes"),
        static () => WQGenericDialog.Open(Text("Embassy_Upgrade"), Text("Embassy_NotYet"), Text("Okay"), AllianceManager.RaiseAllianceRebuild));

    private static string? Text(string key) => VLoc.T("Dialogs", key);
}
