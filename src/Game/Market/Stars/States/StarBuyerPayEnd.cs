namespace Shopvane;

/// <summary>Goes back to the car with a last word at the door.</summary>
public class StarBuyerPayEnd : BuyerPayEnd
{
    private const float PartingSeconds = 3f;

    public override void Exit(ICharacter buyer) => buyerentity.ChangeState(new StarBuyerOut());

    /// <summary>Stars never go on to a shop, because their car is waiting.</summary>
    protected override int getToShopRage() => 0;

    /// <summary>Does nothing, as stars aren't counted among the customers.</summary>
    protected override void descBuyerNumber()
    {
    }

    protected override MarketPathWaypoint? getNpcBackTarget() => buyerentity.BornPoint;

    protected override void CallOutWelcome()
    {
        MarketStarNpcManager.isStarNpcInMarket = false;
        var star = (MarketStarNpcBuyer)buyerentity;
        var conf = star.getNpcConfig();
        star.ShowBubble(star.buySuccess ? conf.OutDoorTextSuccess : conf.OutDoorTextFail, PartingSeconds);
    }
}
