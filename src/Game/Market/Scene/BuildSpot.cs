namespace Shopvane;

/// <summary>Where the next size of the market has a shelf. A tap shows what that market needs.</summary>
public class BuildSpot : Component
{
    [Callable]
    public void OnClick() => MarketHud.Instance.Alive()?.OnBuid();
}
