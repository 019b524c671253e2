/*
 * Puts three customers into the queue at the till and removes them by paying or by destroying them
 * outright. After each step it checks who may pay and how far the next one stands from the till.
 */
namespace Shopvane.Tests;

public sealed class PayQueueTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly SuperMarket market = started.Play.WaitFor("Market_LV_1(Clone)").Get<SuperMarket>()!;

    [Fact]
    public void ThoseBehindMoveUpAndWhoeverVanishesHoldsUpNobody()
    {
        var (first, second, third) = (Join(), Join(), Join());
        Assert.Equal([true, false, false], new[] { first, second, third }.Select(market.canPayFromPayQueue));
        // Places are one spacing apart and the first is at the till itself, so the third stands
        // two spacings away.
        Assert.Equal(2 * MarketConst.cashierQueueSpacing, Way(third), 0.01f);

        // Destroyed without leaving the queue, which must not block the second customer.
        EngineObject.DestroyNow(first.Owner);
        Assert.True(market.canPayFromPayQueue(second));
        Assert.Same(second, market.PopNpcFromPayQueue());
        Assert.True(market.canPayFromPayQueue(third));
        Assert.Equal(0f, Way(third), 0.01f);

        EngineObject.DestroyNow(second.Owner);
        EngineObject.DestroyNow(third.Owner);
        // Only destroyed customers are left, and these must not be handed out.
        Assert.Null(market.PopNpcFromPayQueue());
    }

    private MarketNpcBuyer Join()
    {
        var customer = market.GenNpc(market.buyer);
        customer.targetPoint = market.BornPos[0];
        customer.ChangeState(new BuyerPayQueue());
        return customer;
    }

    /// <summary>From the till to the customer's place.</summary>
    private static float Way(MarketNpcBuyer customer) =>
        (((BuyerPayQueue)customer.cur_State!).queueTargetPosition - customer.PlaceOf(customer.targetPoint!)).Length();
}
