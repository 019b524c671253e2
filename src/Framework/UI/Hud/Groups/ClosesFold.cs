namespace Shopvane;

/// <summary>For a choice in a fold: a tap on it also closes the fold.</summary>
public class ClosesFold : Component
{
    [Callable]
    public void OnClick() => GetInParents<Fold>()?.Close();
}
