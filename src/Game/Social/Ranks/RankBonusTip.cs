namespace Shopvane;

/// <summary>The tab of a list.</summary>
public class RankBonusTip : Component
{
    public RankType type;

    [Callable]
    public void OnSelect() => RanklistPanel.instance?.Select(type);
}
