namespace QXFamily;

/// <summary>Changes the crest of the player's family: any emblem on any shield.</summary>
public class FamilyCrestDialog : Component
{
    public FamilyCrest preview;
    public Label nameLabel;
    public Grid shields, emblems;

    private int shield, emblem;

    private static string Family => FamilyInfoMgr.Instance.mFamilyInfo.name;

    public override void Start()
    {
        nameLabel.Text = Family;
        (shield, emblem) = FamilyCrest.Of(Family);
        Show();
    }

    [Callable]
    public void OnKeep()
    {
        FamilyCrest.Choose(Family, shield, emblem);
        WQEngineNotifications.RaiseSound("sndFamilyJoin");
        WQUIManager.CloseDialog(Owner);
        FamilyMainPanel.instance?.ShowCrest();
    }

    private void Show()
    {
        preview.Show(shield, emblem);
        shields.Fill<FamilyCrestCard, int>(
            Enumerable.Range(0, FamilyCrest.Shields),
            (card, one) => card.Setup(FamilyCrest.ShieldPicture(one), one == shield, () => Choose(one, emblem)));
        emblems.Fill<FamilyCrestCard, int>(
            Enumerable.Range(0, FamilyCrest.EmblemCount),
            (card, one) => card.Setup(FamilyCrest.EmblemPicture(one), one == emblem, () => Choose(shield, one)));
    }

    private void Choose(int ofShields, int ofEmblems)
    {
        (shield, emblem) = (ofShields, ofEmblems);
        Show();
    }
}
