namespace Shopvane;

/// <summary>A prized animal: in its pen, to be had at the store, or still to come.</summary>
public sealed class CastleKeepAnimalCard : Component
{
    public Label NameLabel, LockLevelLabel;
    public Sprite Icon;
    public MasteryStars MasteryStars;
    public SceneObject GoButton, LockGroup, AvailableGroup, NotPurchasedGroup;

    private ProtoRuin record;
    private CastleKeepDialog dialog;

    private RuinBehavior? Site => HeroManager.Instance?.GetRuin(record.id).Alive();

    public void Setup(ProtoRuin animal, CastleKeepDialog owner)
    {
        (record, dialog) = (animal, owner);
        NameLabel.Text = animal.GetItemTitle();
        UIHelper.SetIcon(animal.icon, Icon);
        var isLocked = WQLevelManager.CurLevel < animal.levelUnlock;
        LockGroup.Active = isLocked;
        GoButton.Active = !isLocked;
        AvailableGroup.Active = !isLocked && Site is not null;
        NotPurchasedGroup.Active = !isLocked && Site is null;
        LockLevelLabel.Text = VLoc.T2("Dialogs", "CastleKeepCard_LevelUnlock", "level", animal.levelUnlock) ?? "";
        if (Site is { } site)
            MasteryStars.Show(site, site.MasteryPoints);
    }

    [Callable]
    public void OnGoClick()
    {
        if (Site is { } site)
        {
            CastleKeepDialog.GoTo(site.Owner.Position);
            return;
        }
        dialog.Close();
        Market.OpenDialog(record.id!);
    }
}
