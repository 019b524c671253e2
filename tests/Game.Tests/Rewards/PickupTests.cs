/*
 * Checks that a reward moves from the "doobers" inventory, where it counts as on the way, to the
 * "currency" inventory exactly once. The constructor builds a small scene with the managers, a
 * player holding both inventories and the real interface. Each test creates rewards, advances the
 * frames with Run and compares the two counts in Coins or in the inventories. Errors logged
 * meanwhile are gathered by Listen and fail the test in Dispose.
 */
using System.Numerics;
using QX.Vdk.VLocalization;

namespace Shopvane.RewardsTests;

/// <summary>Rewards in the real interface: each is credited once, whatever happens to its picture.</summary>
public sealed class PickupTests : IDisposable
{
    private readonly List<string> errors = [];

    public PickupTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Log.AddSink(Listen);
        Assets.Open(Assets.FindFolder());
        new SceneObject("Managers").Add<GameProtoDatabase>().Owner.Add<WQPlayer>();
        // The player stays inactive until both inventories have their _name, so that neither
        // becomes active without one.
        var player = new SceneObject("Player") { Active = false };
        foreach (var name in (string[])["currency", "doobers"])
            AuthoredMember.Find(typeof(WQInventory), "_name")!.Set(player.Add<WQInventory>(), name);
        player.Active = true;
        EngineObject.Instantiate(Assets.Load<SceneObject>("ui/root")!);
        ConfigureLocalization.Execute("en_US", """{"locale":"en_US","bundles":{"App":{"strings":{}},"Item":{"strings":{}}}}""");
    }

    /// <summary>
    /// A reward under way must show in the second number and a credited one in the first, so a loss
    /// or a double payment changes their sum.
    /// </summary>
    private static (int Owned, int OnTheWay) Coins => (InventoryHelper.Currency!.GetCount("coin"), InventoryHelper.Doobers!.GetCount("coin"));

    public void Dispose()
    {
        // The sink goes after the shutdown, so errors logged while shutting down count too. The
        // assertion is last, because a failure there must not skip the cleanup.
        App.Shutdown();
        Log.RemoveSink(Listen);
        Assert.Empty(errors);
    }

    [Fact]
    public void ABurstOfCoinsIsCreditedOnceWhenTheLastCoinArrives()
    {
        var arrivals = 0;
        MarketDoober.Burst(Vector3.Zero, "coin", 12, () => arrivals++);
        Run(0.1);
        Assert.Equal((0, 12), Coins);
        // 1.3 seconds after the burst the whole amount is still on the way; the 12 coins are
        // credited together, not one by one.
        Run(1.2);
        Assert.Equal((0, 12), Coins);
        Run(0.4);
        Assert.Equal((12, 0), Coins);
        // Two more seconds would reveal a second credit, and the callback must have run once for
        // the burst rather than once a coin.
        Run(2);
        Assert.Equal((12, 0), Coins);
        Assert.Equal(1, arrivals);
        Assert.Null(SceneObject.FindActive("Doober_coin_12"));
        Assert.Null(SceneObject.FindActive("DooberMarker"));
    }

    [Fact]
    public void ARewardInAWindowIsCreditedAfterAboutASecond()
    {
        UIDoober.Create("coin", 3, Vector3.Zero, "Gift");
        // 0.9 seconds is just too early and 1.1 seconds is enough, which holds the flight to about
        // one second.
        Run(0.9);
        Assert.Equal((0, 3), Coins);
        Run(0.2);
        Assert.Equal((3, 0), Coins);
    }

    [Fact]
    public void ARewardWhoseWindowClosesEarlyStillArrives()
    {
        var element = WQUIManager.Instance!.CreateMyDoober("coin", 7, Vector3.Zero, 0f, grantImmediate: false, 1, 0);
        Run(0.2);
        Assert.Equal((0, 7), Coins);
        // Destroys the picture in mid-flight; the seven coins must still reach the inventory.
        EngineObject.Destroy(element);
        Run(3);
        Assert.Equal((7, 0), Coins);
    }

    [Fact]
    public void DroppedRewardsWaitUntilATapCollectsThemAll()
    {
        for (var i = 0; i < 3; i++)
            WQUIManager.Instance!.CreateDooberForResource("coin", 10, Vector3.Zero, 0f, grantImmediate: false, i);
        Run(2);
        Assert.Equal((0, 30), Coins);
        // The click goes to a single pickup, yet all three drops of 10 must be credited.
        SceneObject.FindFirst<WQDoober>()!.Owner.SendMessage("OnClick");
        Run(1.5);
        Assert.Equal((30, 0), Coins);
    }

    [Fact]
    public void OnlyRealRewardsAreCreditedNotDecorativePickups()
    {
        var ui = WQUIManager.Instance!;
        ui.FallCoin("coin", 30, Vector3.Zero);
        ui.FallCoin("key", 30, Vector3.Zero);
        // The flag is cleared before a frame runs, so the pickup is already decorative when it
        // starts to fly.
        ui.CreateMyDoober("coin", 5, Vector3.Zero, 0f, grantImmediate: false, 1, 0).Get<MyDoober>()!.addInventory = false;
        ui.CreateMyDoober("", 5, Vector3.Zero, 0f, grantImmediate: false, 1, 0).Get<MyDoober>()!.spriteName = "coin";
        ui.CreateFamilyTaskRewardDoober("", 5, Vector3.Zero, 0f, grantImmediate: false, 1, 0, "cup-gold", "items");
        ui.CreateDooberForResource("no such thing", 5, Vector3.Zero, 0f);
        // With grantImmediate the points are credited at once, which makes "xp" the one item
        // expected both now and nine seconds later.
        ui.CreateMyDoober("xp", 5, Vector3.Zero, 0f, grantImmediate: true, 1, 0);
        Run(0.1);
        Assert.Equal(["xp"], InventoryHelper.Currency!.GetAllItems());
        Run(9);
        Assert.Equal(["xp"], InventoryHelper.Currency.GetAllItems());
        Assert.Equal(5, InventoryHelper.Currency.GetCount("xp"));
        Assert.Empty(InventoryHelper.Doobers!.GetAllItems());
    }

    [Fact]
    public void AnItemWithoutAnIconIsStillCredited()
    {
        var gem = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>("key")!;
        gem.icon = null;
        WQUIManager.Instance!.CreateMyDoober("key", 5, Vector3.Zero, 0f, grantImmediate: false, 1, 0);
        // Without an icon the credit arrives within 0.1 seconds instead of after the usual flight.
        Run(0.1);
        Assert.Equal(5, InventoryHelper.Currency!.GetCount("key"));
        Assert.Empty(InventoryHelper.Doobers!.GetAllItems());
    }

    private static void Run(double seconds)
    {
        // One second is 50 frames of 0.02, so 1.2 seconds run 60 frames; a remainder shorter than
        // a frame is dropped.
        for (var frames = (int)(seconds * 50); frames > 0; frames--)
            App.Frame(0.02f);
    }

    private void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            errors.Add(text);
    }
}
