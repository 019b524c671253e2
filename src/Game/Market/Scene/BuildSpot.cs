namespace Shopvane;

/// <summary>Where the next size of the market has a shelf. A tap shows what that market needs.</summary>
public class BuildSpot : Component
{
    /// <summary>Nobody builds in a friend's market.</summary>
    public override void Awake() => Owner.Active = !MarketHud.isVisitMode;

    [Callable]
    public void OnClick() => MarketHud.Instance?.OnBuid();
}
