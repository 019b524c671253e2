namespace Shopvane;

/// <summary>Waits beside the entrance, and cheers once the star has got out of the car. The fans follow it in one after another.</summary>
public class StarNpcFanWait : IBuyerState
{
    private const float ToTheRight = 90f, ToTheLeft = 270f;

    private MarketStarNpcFans fan;
    private bool isCheering, isStarInside;
    private float waitTime;

    public BuyState state => BuyState.Null;

    public void Enter(ICharacter buyer)
    {
        fan = (MarketStarNpcFans)buyer;
        fan.Rest();
        fan.Face(fan.welcomePath == 0 ? ToTheRight : ToTheLeft);
        waitTime = GlobalConfigSingleton.StarFansSurround ? 0f
            : fan.ToDoorTimeDelay + fan.ToDoorTimeInterval * fan.curIndex + Rng.Range(fan.ToDoorTimeRandom.X, fan.ToDoorTimeRandom.Y);
    }

    public void Process(ICharacter buyer)
    {
        isStarInside |= MarketStarNpcManager.isStarNpcInMarket;
        if (!isStarInside && fan.curStar == null)
        {
            // The star is gone without having been in the hall.
            fan.ChangeState(new StarNpcFanLeave());
            return;
        }
        if (!isCheering && fan.curStar.Alive()?.cur_State is not StarBuyerEnter)
        {
            isCheering = true;
            fan.CheerOn();
        }
        if (!isStarInside)
            return;
        waitTime -= Clock.FixedDelta;
        if (waitTime <= 0f)
            Exit(buyer);
    }

    public void Exit(ICharacter buyer) => fan.ChangeState(GlobalConfigSingleton.StarFansSurround ? new StarNpcFanSurround() : new StarNpcFanGoToBuy());
}
