namespace Shopvane;

/// <summary>A choice is made: what was unfolded for it goes.</summary>
public class ClosesFold : Component
{
    [Callable]
    public void OnClick() => GetInParents<Fold>()?.Close();
}
