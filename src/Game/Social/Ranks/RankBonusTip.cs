namespace Shopvane;

/// <summary>The tab of a list.</summary>
public class RankBonusTip : Component
{
    public RankType type;

    /// <summary>A prize waits there.</summary>
    public SceneObject sprite;

    [Callable]
    public void OnSelect() => RanklistPanel.instance?.Select(type);
}
