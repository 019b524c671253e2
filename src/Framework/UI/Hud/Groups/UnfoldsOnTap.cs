namespace Shopvane;

/// <summary>A button that unfolds a few choices, which close with the next touch.</summary>
public class UnfoldsOnTap : Component
{
    public Fold fold;

    [Callable]
    public void OnClick() => fold.Toggle();
}
