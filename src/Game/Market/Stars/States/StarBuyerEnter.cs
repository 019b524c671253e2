namespace Shopvane;

/// <summary>The star arrives by car.</summary>
public class StarBuyerEnter : IBuyerState
{
    private const float SecondsInCar = 1.2f;

    public BuyState state => BuyState.Null;

    public void Enter(ICharacter buyer)
    {
        var star = (MarketStarNpcBuyer)buyer;
        WQEngineNotifications.RaiseDeed(DeedKind.StarCame, which: star.getNpcConfig().id);
        star.VisableNode.Active = false;
        if (GlobalConfigSingleton.OpenStarFans)
            MarketStarNpcManager.Instance!.CreateStarNpcFans(star);
        StarNpcCarController.instance.PlayCarIn(() => CoroutineHelper.StartYieldWaitSecondsCallback(SecondsInCar, () =>
        {
            if (star != null)
                Exit(star);
        }));
    }

    public void Process(ICharacter buyer)
    {
    }

    public void Exit(ICharacter buyer)
    {
        var star = (MarketStarNpcBuyer)buyer;
        star.SetTaskState(StarNpcTaskState.WalkBuy);
        star.ChangeState(new StarBuyerGotoBuy());
    }
}
