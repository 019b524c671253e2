namespace Shopvane;

/// <summary>The tab of a ranking.</summary>
public class RankBonusTip : Component
{
    public RankType type;

    /// <summary>Shown while a prize of this contest waits.</summary>
    public SceneObject sprite;

    [Callable]
    public void OnSelect() => RanklistPanel.instance?.Select(type);
}
