namespace Shopvane;

/// <summary>Leaves the hall to go home, down the street, or first to one of its shops.</summary>
public class BuyerPayEnd : BuyerWalkState
{
    public override BuyState state => BuyState.BuyerPayEnd;

    public override void Enter(ICharacter buyer)
    {
        base.Enter(buyer);
        if (Rng.Range(0, 100) < getToShopRage() && SuperMarketMgr.GetShopUnlock(buyerentity.CurMarket) is { } shop)
        {
            buyerentity.ChangeState(new BuyerGotoShop(shop));
            return;
        }
        passPoint = buyerentity.currentPoint!;
        Plan(passPoint, getNpcBackTarget());
        ChooseNext();
    }

    public override void Process(ICharacter buyer)
    {
        if (buyerentity != null)
            Move();
    }

    public override void Exit(ICharacter buyer) => buyerentity.PushInPool();

    /// <summary>The percentage of customers who go on to a shop of the street.</summary>
    protected virtual int getToShopRage() => MarketConst.GotoShopRate;

    protected virtual void descBuyerNumber() => buyerentity.CountOut();

    /// <summary>Residents go home, all others down the street.</summary>
    protected virtual MarketPathWaypoint? getNpcBackTarget()
    {
        if (buyerentity.IsResident)
            return buyerentity.BornPoint;
        var ways = buyerentity.Market.BackPos;
        return ways.Count > 0 ? Rng.Pick(ways) : buyerentity.BornPoint;
    }

    protected virtual void CallOutWelcome() { }

    protected virtual void CallOutGate()
    {
        MarketCashier.ShowTip(NpcBubbleType.Cashier, NpcBubbleKey.AfterPay);
        buyerentity.Say(buyerentity.buySuccess ? NpcBubbleKey.AfterPay : NpcBubbleKey.UnPay);
    }

    protected void Move()
    {
        if (ArrivedPoint())
        {
            PassPoint();
            if (!ChooseNext())
                return;
            if (buyerentity.currentPoint!.posType == LocationType.Inner && orientPoint!.posType != LocationType.Inner)
            {
                buyerentity.isNpcInMarket = false;
                buyerentity.TryHideClickBubble();
                CallOutGate();
                descBuyerNumber();
            }
            // prePoint is still the waypoint before the till or shelf, so this is true for a customer who comes from inside.
            if (buyerentity.currentPoint.posType == LocationType.Welcome && buyerentity.prePoint.Alive()?.posType == LocationType.Inner)
                CallOutWelcome();
        }
        Step();
    }
}
