namespace Shopvane;

/// <summary>Goes down the street, past the entrance.</summary>
public class StarNpcFanLeave : BuyerPayEnd
{
    public override void Enter(ICharacter buyer)
    {
        var fan = (MarketStarNpcFans)buyer;
        fan.PutSignAway();
        fan.currentPoint = fan.Entrance;
        base.Enter(buyer);
    }

    /// <summary>Nothing else interests a fan.</summary>
    protected override int getToShopRage() => 0;
}
