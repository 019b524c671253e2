namespace Shopvane;

/// <summary>A fan goes into the hall and chooses what to buy, but has a look at the star first.</summary>
public class StarNpcFanGoToBuy : StarNpcFanWalk
{
    private MarketPathWaypoint entrance;

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        entrance = fan.Entrance;
    }

    public override void Process(ICharacter buyer)
    {
        if (WalkTo(fan.PlaceOf(entrance)))
            Exit(buyer);
    }

    public override void Exit(ICharacter buyer)
    {
        fan.currentPoint = entrance;
        fan.ChooseIntentBuy();
        if (fan.targetShelf == null)
            // Nothing is for sale.
            return;
        fan.isNpcInMarket = true;
        fan.ChangeState(new StarNpcFanStroll());
    }
}
