namespace QXFamily;

/// <summary>A header of the members' list, with the arrow of its order.</summary>
public class FamilyMemberSort : Component
{
    public FamilyMemberContent page;
    public SortType type;
    public SceneObject up, down;

    [Callable]
    public void OnClick() => page.Sort(this);

    /// <param name="order">Null while the list is sorted by another header.</param>
    public void Show(SortOrder? order) => (up.Active, down.Active) = (order == SortOrder.INCREASE, order == SortOrder.DECREASE);
}
