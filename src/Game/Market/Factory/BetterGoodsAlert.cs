namespace Shopvane;

/// <summary>A mark on the factory's button while better goods wait there.</summary>
public class BetterGoodsAlert : Component
{
    public SceneObject alert;

    public override void Update() => alert.Active = SuperMarketMgr.Instance.goodsUpGradeDatas.Exists(static upgrade => upgrade.IsDone);
}
