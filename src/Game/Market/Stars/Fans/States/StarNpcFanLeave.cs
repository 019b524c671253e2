namespace Shopvane;

/// <summary>A fan goes off down the street, past the entrance.</summary>
public class StarNpcFanLeave : BuyerPayEnd
{
    public override void Enter(ICharacter buyer)
    {
        var fan = (MarketStarNpcFans)buyer;
        fan.PutSignAway();
        fan.currentPoint = fan.Entrance;
        base.Enter(buyer);
    }

    /// <summary>Fans never go on to a shop.</summary>
    protected override int getToShopRage() => 0;
}
