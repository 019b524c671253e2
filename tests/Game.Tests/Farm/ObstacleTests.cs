/*
 * Clears a tree stump with a shovel, bought with gems if need be, and checks hints and rewards for
 * all kinds of debris in the database. Each test has its own game. Tests act on the stump directly
 * or through the notice that offers missing tools, and then look at the purse and at whether the
 * stump is still there.
 */
using QX.Vdk.VLocalization;

namespace Shopvane.FarmTests;

/// <summary>Debris on the farm and the tools that clear it.</summary>
public sealed class ObstacleTests : IDisposable
{
    private const string Stump = "Tree_Stump_01", Shovel = "Shovel_01";

    private readonly StartedGame started = new();

    private static WQInventory Purse => InventoryHelper.Currency!;

    /// <summary>
    /// Null once the stump is gone; throws if there is more than one.
    /// </summary>
    private static RemovableObstacle? Debris => WQEntitiesManager.GetWorldEntitiesByProtoId(Stump).SingleOrDefault()?.Get<RemovableObstacle>();

    private GameDriver Game => started.Play;

    public void Dispose() => started.Dispose();

    [Fact]
    public void ClearingDebrisUsesOneToolAndSurvivesARestart()
    {
        var cleared = new List<string>();
        WQGameNotifications.ClearDebris += cleared.Add;
        var (stump, coins) = (Debris!, Purse.GetCount("coin"));
        Assert.False(stump.OnInteract(Shovel));
        Purse.Add(Shovel, 3);
        // The wrong tool returns true as well, but neither clears the stump nor costs anything.
        Assert.True(stump.OnInteract("Hammer_01"));
        Assert.True(stump.OnInteract(Shovel));
        // The stump is already being cleared, so the second stroke is free: 3 shovels become 2.
        Assert.True(stump.OnInteract(Shovel));
        Assert.Equal(2, Purse.GetCount(Shovel));

        // The game is closed before the stump has disappeared.
        Game.Run(0.1f);
        Assert.Equal([Stump], cleared);
        // Only 0.1 seconds after the stroke, so the save must already count the stump as cleared.
        Game.SaveAndRestart();
        Game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        Assert.Null(Debris);
        Assert.True(Purse.GetCount("coin") > coins);
    }

    [Fact]
    public void BuyingMissingToolsWithGemsClearsTheDebris()
    {
        Game.GoToTheFarm();
        var (stump, gems) = (Debris!, Purse.GetCount("key"));
        Assert.False(stump.CheckPayment());
        Assert.StartsWith("More shovels needed: 1.", Game.Text("InfoBuyoutNotice(Clone)/Text"));
        Game.Tap("InfoBuyoutNotice(Clone)/Buy");
        // The one missing shovel costs 3 gems.
        Assert.Equal(gems - 3, Purse.GetCount("key"));
        Game.Run(3f);
        Assert.Null(Debris);
    }

    /// <summary>
    /// A hint is found by the name of the tool with "_hint" added, so each tool that debris asks
    /// for needs such a text.
    /// </summary>
    [Fact]
    public void WhoeverLacksAToolIsToldWhereItComesFrom() => Assert.All(
        WQProtoDatabase.All<ProtoObstacles>(), static debris => Assert.True(VLoc.Exists("Hint", debris.costType + "_hint"), debris.costType));

    [Fact]
    public void WhoeverHasNoToolIsToldSoBeforeTheyTryIt()
    {
        Game.GoToTheFarm();
        Debris!.OnTap();
        Assert.StartsWith("More shovels needed: 1.", Game.Text("InfoToaster(Clone)"));
    }

    [Theory]
    [InlineData(10)]
    [InlineData(20)]
    [InlineData(30)]
    public void CoinsUnderDebrisKeepTheirWorth(int level)
    {
        HUD.SetCurrency("level", level);
        // The coins must be worth between a seventh of a gem and a whole one at the player's
        // level: with 70 coins to the gem, 10 to 70.
        Assert.All(WQProtoDatabase.All<ProtoObstacles>(), static debris => Assert.InRange(
            LootTableManager.Instance!.GetAmount(debris.lootTableId!, "coin", null), WQLevelManager.CoinsPerGem / 7, WQLevelManager.CoinsPerGem));
    }
}
