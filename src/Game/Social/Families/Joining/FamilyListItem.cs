namespace QXFamily;

/// <summary>A family in the list of those that the player could join.</summary>
public class FamilyListItem : Component
{
    public FamilyCrest crest;
    public Label familyName, familyLevel, familyCount;

    /// <summary>Shown while the family can be asked, after it was asked, and if it has no room.</summary>
    public SceneObject positiveBtn, negtiveBtn, full;

    private FamilyItem info;
    private FamilyListPanel panel;

    public void SetUp(FamilyItem family, FamilyListPanel list)
    {
        (info, panel) = (family, list);
        crest.Show(family.name);
        (familyName.Text, familyLevel.Text, familyCount.Text) = (family.name, $"{family.level}", $"{family.memberAmount}/{family.memberAmountLimit}");
        var isAsked = FamilyInfoMgr.Instance.HasApplied(family.id);
        full.Active = family.IsFull;
        positiveBtn.Active = !family.IsFull && !isAsked;
        negtiveBtn.Active = !family.IsFull && isAsked;
    }

    [Callable]
    public void OnApply() => panel.Apply(info);
}
