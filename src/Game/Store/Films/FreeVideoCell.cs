namespace Shopvane;

/// <summary>One of the cards after a film.</summary>
public sealed class FreeVideoCell : FlipCard
{
    public override void Awake()
    {
        base.Awake();
        (front.Active, back.Active) = (false, true);
    }

    [Callable]
    public void OnClick() => GetInParents<FreeVideoDialog>()?.Collect(this);
}
