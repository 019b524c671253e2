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

    protected override IBuyerState NextState() => new StarBuyerPayEnd();

    protected override bool CheckPayValid()
    {
        if (!base.CheckPayValid())
            return false;
        if (!starBuyer.hasPay)
            starBuyer.SetTaskState(StarNpcTaskState.PayCash);
        return !starBuyer.getNpcPaused();
    }

    /// <summary>The visit counts as soon as it is paid, because the game may be closed while the star still stands at the till.</summary>
    protected override void OnPaid()
    {
        starBuyer.SetTaskState(StarNpcTaskState.DoneSuccess);
        WQEngineNotifications.RaiseDeed(DeedKind.StarServed);
    }
}
