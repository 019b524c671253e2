namespace Shopvane;

/// <summary>Stars queue like everybody else.</summary>
public class StarBuyerPayQueue : BuyerPayQueue
{
    private MarketStarNpcBuyer starBuyer;

    public override void Enter(ICharacter buyer)
    {
        starBuyer = (MarketStarNpcBuyer)buyer;
        base.Enter(buyer);
    }

    public override void Exit(ICharacter buyer)
    {
        starBuyer.SetTaskState(StarNpcTaskState.DoneSuccess);
        WQEngineNotifications.RaiseDeed(DeedKind.StarServed);
        base.Exit(buyer);
    }

    protected override IBuyerState NextState() => new StarBuyerPayEnd();

    protected override bool CheckPayValid()
    {
        if (!base.CheckPayValid())
            return false;
        starBuyer.SetTaskState(StarNpcTaskState.PayCash);
        return !starBuyer.getNpcPaused();
    }
}
