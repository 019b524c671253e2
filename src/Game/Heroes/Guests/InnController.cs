namespace Shopvane;

/// <summary>The inn. Other players' heroes stand before it while they stay on the farm; a tap lists them, or leads to the alliances they come from.</summary>
public class InnController : WQTouchBehavior, IEntityPlacementListener
{
    public SceneObject notOfLevelForAllianceDialog, notInAllianceDialog, guestListDialog;
    public string onTapSoundId = "";

    /// <summary>Where the guests stand.</summary>
    public SceneObject[] places = [];

    public static event Action<InnController>? InnControllerTap;

    public static InnController? ActiveInn { get; private set; }

    /// <summary>An inn that is still being built hasn't been started, so nobody stays there yet.</summary>
    public override void Start()
    {
        if (WQGameManager.VisitMode)
            return;
        ActiveInn = this;
        OnDeselect();
    }

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode)
            return false;
        if (AllianceManager.LaunchStatus == AllianceLaunchStatus.HiddenForAppleCert)
            return true;
        InnControllerTap?.Invoke(this);
        if (!AllianceManager.IsUnlocked)
            WQUIManager.Instance?.OpenDialog(notOfLevelForAllianceDialog.Get<WQDialog>())?.Get<InnLockedDialog>()?.SetTitleLocKey("InnDialog_Title");
        else if (AllianceManager.HasRebuiltEmbassy)
            WQUIManager.Instance?.OpenDialog((AllianceManager.InAlliance ? guestListDialog : notInAllianceDialog).Get<WQDialog>());
        else
            AllianceManager.OpenManagerOrLockedDialog();
        return true;
    }

    /// <summary>Hides the guests while the house is moved.</summary>
    public void OnSelect()
    {
        foreach (var guest in HeroManager.Instance?.VisitingHeroes ?? [])
            guest.SetVisibility(false);
    }

    public void OnDeselect() => HeroManager.Instance?.UpdateHeroLocations();
}
