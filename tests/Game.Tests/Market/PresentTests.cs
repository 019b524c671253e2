using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

/// <summary>The little presents that some customers carry.</summary>
public sealed class PresentTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void APresentOfCoinsIsWorthATapAtAnyLevel()
    {
        JourneySteps.All["level"]("30");
        var customer = Bring([1_000_000, 0, 0, 0, 0, 0, 0]);
        var coins = InventoryHelper.CountOf("coin");
        customer.OnBubbleClicked();
        Assert.InRange(InventoryHelper.CountOf("coin") - coins, 100, 1000);
    }

    [Fact]
    public void APresentOfEnergyBecomesPraiseOnceTheBarIsFull()
    {
        SuperMarketMgr.AddEnergy(-MarketConst.burstNeedEnergy, excuteCallback: true);
        // The weight of energy is that of the template whenever the market can take some.
        var customer = Bring([0, 0, 0, 0, 0, 0, 0]);
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        var praise = SuperMarketMgr.Instance.mPrise;
        customer.OnBubbleClicked();
        Assert.True(SuperMarketMgr.Instance.mPrise > praise);
    }

    /// <summary>In a rush hour, a present moves by its own width before a hand has followed the eye.</summary>
    [Fact]
    public void AClickWhereThePresentWasAMomentAgoStillTakesIt()
    {
        var customer = Bring([1_000_000, 0, 0, 0, 0, 0, 0]);
        customer.cur_State = null;
        customer.Owner.LocalPosition = SuperMarket.Instance!.shelfList[0].Owner.LocalPosition;
        for (var step = 0; step < 60; step++)
        {
            customer.Owner.LocalPosition += new Vector3(3f, 0f, 0f);
            game.Run(1f / 60f);
        }
        var seen = Camera.Showing(customer.Owner.Layer)!.WorldToScreen(customer.ClickBubble!.ToWorld(new Vector3(-54f, 34f, 0f)));
        Assert.Same(customer.ClickBubble, Pointer.Find(new Vector2(seen.X, seen.Y), out _, out _));
        customer.TryHideClickBubble();
    }

    /// <summary>Lets a customer bring a present that is drawn with these weights.</summary>
    private MarketNpcBuyer Bring(int[] weights)
    {
        MarketNpcBuyer? customer = null;
        game.WaitFor(() =>
        {
            customer = SceneObject.FindAll<MarketNpcBuyer>().Find(static one => one is { ClickBubble: not null, HasPresent: false });
            return customer != null;
        }, "No customer comes", 60f);
        customer!.itemDooberRate = weights;
        (GlobalConfigSingleton.config.npcBubbleShowDelayMin, GlobalConfigSingleton.config.npcBubbleShowDelayMax) = (0, 0);
        customer.ShowClickBubble();
        game.WaitFor(() => customer.HasPresent, "The customer carries nothing", 20f);
        return customer;
    }
}
