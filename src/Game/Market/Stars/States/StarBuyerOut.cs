namespace Shopvane;

/// <summary>The car drives away with the star.</summary>
public class StarBuyerOut : IBuyerState
{
    private const float SecondsInCar = 1.2f;

    public BuyState state => BuyState.Null;

    public void Enter(ICharacter buyer)
    {
        var star = (MarketStarNpcBuyer)buyer;
        star.VisableNode.Active = false;
        CoroutineHelper.StartYieldWaitSecondsCallback(SecondsInCar, () => StarNpcCarController.instance.PlayCarOut(() =>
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
        star.cur_State = null;
        EngineObject.Destroy(star.Owner);
    }
}
