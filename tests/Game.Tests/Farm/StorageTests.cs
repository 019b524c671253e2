/*
 * Checks how goods reach barn and silo, how they are sold, and how the two are enlarged. Rewards
 * go through a DooberBatch: it tests for room, draws from its loot tables and sends pickups that
 * count as owned before they are stored. Held counts what has arrived, while
 * FarmStorageManager.GetItemCount also sees what is on its way. Each test starts its own game and
 * empties both storages first, so amounts can be given in full. Where a click itself is under
 * test, the button's place is converted from pixels to the driver's units around the middle of the
 * screen.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>Rewards of the farm on their way into barn and silo.</summary>
[Trait("Process", "Farms")]
public sealed class StorageTests : IDisposable
{
    private const string Wheat = "Wheat_01", Egg = "Egg_01";

    private readonly StartedGame started = new();

    /// <summary>
    /// The field above is set before this body runs, so the inventory exists when it is emptied.
    /// </summary>
    public StorageTests() => Empty();

    /// <summary>
    /// Read anew at each use, because a restart inside a test may bring another inventory.
    /// </summary>
    private static WQInventory Purse => InventoryHelper.Currency!;

    private GameDriver Game => started.Play;

    public void Dispose() => started.Dispose();

    [Fact]
    public void TheStorageOpensAtTheBarnWhenOnlyThatIsFull()
    {
        Game.GoToTheFarm();
        Purse.Add(Egg, FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn));
        Game.Run(1f);
        Game.Tap("Farm_HUD(Clone)/Storage");
        Game.Run(1f);
        Assert.Equal(FarmStorageType.Barn, SceneObject.FindFirst<StorageDialog>()!.Type);
    }

    [Fact]
    public void RepeatedSellClicksNeverSellTheNextItem()
    {
        Game.GoToTheFarm();
        Purse.Add("Apple_Juice_01", 2);
        Purse.Add(Egg, 5);
        Purse.Add("Milk_01", 5);
        WQUIManager.Instance!.OpenCustomDialog<StorageDialog>()!.SetCategoryByCategoryId(FarmStorageType.Barn);
        Game.Run(1f);
        // The card that stands first is the one whose place the next item would take once it is
        // sold out.
        var first = SceneObject.FindAll<SiloCard>().Where(static card => card.single.Owner.ActiveInHierarchy).MinBy(static card => card.Owner.SiblingIndex)!;
        var (id, all) = (first.Item!.id, Held(FarmStorageType.Barn));
        var button = first.single.Owner;
        // Noted once and kept, as a player's pointer would rest there while the cards move up.
        var place = Camera.Showing(button.Layer)!.WorldToScreen(button.Position);
        var count = Purse.GetCount(id);
        // Four clicks more than there are items. With 5 of the first item, 9 clicks may sell just
        // those 5 of the 12 goods.
        for (var i = 0; i < count + 4; i++)
        {
            Game.TapAt((place.X - Screen.Width / 2f) / Screen.PixelsPerUnit, (place.Y - Screen.Height / 2f) / Screen.PixelsPerUnit);
            Game.Run(0.6f);
        }
        Assert.Equal((0, all - count), (Purse.GetCount(id), Held(FarmStorageType.Barn)));
    }

    [Theory]
    [InlineData(FarmStorageType.Silo, Wheat)]
    [InlineData(FarmStorageType.Barn, Egg)]
    public void GoodsThatCameWhileThePlayerWasAskedAreKept(FarmStorageType type, string goods)
    {
        Game.GoToTheFarm();
        Purse.Add(goods, 5);
        WQUIManager.Instance!.OpenCustomDialog<StorageDialog>()!.SetCategoryByCategoryId(type);
        Game.Run(1f);
        var card = SceneObject.FindAll<SiloCard>().First(card => card.Item?.id == goods);
        // Both ways sell the whole stock of an item, and both ask before they do.
        if (type == FarmStorageType.Silo)
            card.OnSell();
        else
            card.OnCloseButtonClick();
        // Arrives while the question is open. The answer covers the 5 items asked about, so 3 of
        // the 8 stay.
        Purse.Add(goods, 3);
        Game.Run(1f);
        Game.Tap("GenericDialog(Clone)/First");
        Game.Run(1f);
        Assert.Equal(3, Purse.GetCount(goods));
    }

    [Fact]
    public void TheSiloSaysThatItIsEmptyOnlyWhenItShowsNoGoods()
    {
        Game.GoToTheFarm();
        Purse.Add(Wheat, 2);
        var silo = WQUIManager.Instance!.OpenCustomDialog<StorageDialog>()!;
        silo.SetCategoryByCategoryId(FarmStorageType.Silo);
        Game.Run(1f);
        Purse.Remove(Wheat, 2);
        Game.Run(1f);
        // The card of the sold-out wheat is still on view, so the hint would contradict it.
        // Changing the category and back rebuilds the list without it.
        Assert.False(silo.emptyHint.Active);
        silo.SetCategoryByCategoryId(FarmStorageType.Barn);
        silo.SetCategoryByCategoryId(FarmStorageType.Silo);
        Assert.True(silo.emptyHint.Active);
    }

    [Fact]
    public void ANearlyFullSiloShowsAHintThatOpensItsGoods()
    {
        const string hint = "StorageNotice(Clone)/Hint";
        HUD.SetCurrency("level", 6);
        Game.GoToTheFarm();
        Purse.Add(Wheat, 5);
        Game.Run(1f);
        Assert.Null(Game.Find(hint));
        // Together with the first 5 this makes two less than the limit.
        Purse.Add(Wheat, FarmStorageManager.CurrentItemLimit(FarmStorageType.Silo) - 7);
        Game.Tap(hint);
        Game.Run(1f);
        Assert.Equal(FarmStorageType.Silo, SceneObject.FindFirst<StorageDialog>()!.Type);
    }

    [Fact]
    public void AHarvestIsDrawnOnceAndReachesTheSiloEvenIfTheGameCloses()
    {
        var loot = LootTableManager.Instance!;
        // Peeking shows the next draw without using it up, so the real draw can be compared with
        // it.
        var next = loot.PeekDoobers("Debris_Rock_loot", null, 1);
        var batch = Batch(Wheat, 7);
        batch.LootTables.Add("Debris_Rock_loot");
        var (coins, bricks) = (Purse.GetCount("coin"), Purse.GetCount("Bricks_01"));

        Assert.Equal(DooberBatch.Result.Success, batch.MakeDooberAttempt(Vector3.Zero, "test"));
        Game.Run(0.2f);
        // The wheat is still in flight: nothing is stored, yet all 7 are counted.
        Assert.Equal((0, 7), (Held(FarmStorageType.Silo), FarmStorageManager.GetItemCount(Wheat)));

        // Saves in the middle of the flight. The next start has to store what was under way.
        Game.SaveAndRestart();
        Game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        Assert.Equal((7, 7), (Held(FarmStorageType.Silo), Purse.GetCount(Wheat)));
        Assert.Equal(next["Bricks_01"], Purse.GetCount("Bricks_01") - bricks);
        // A lower bound is enough here, while the bricks have to match the draw exactly.
        Assert.True(Purse.GetCount("coin") >= coins + next["coin"]);
        Assert.Equal(0, InventoryHelper.Doobers!.GetCount(Wheat));
        // The table's saved counter stands at one, so the restart has not drawn again.
        Assert.Equal(1, (LootTableManager.Instance!.GetBlobDataToSave()["Debris_Rock_loot"] as BlobSaveDictionary)!["uc"]);
    }

    [Fact]
    public void TheBarnCountsItemsInFlightAndRefusesAHarvestThatDoesNotFit()
    {
        Purse.Add(Egg, 45);
        HarvestDoober.Create(Egg, 3, Vector3.Zero, "test");
        Game.Run(0.1f);
        Assert.Equal(45, Held(FarmStorageType.Barn));
        // 45 stored, 3 in flight and 2 more make 50, which just fits.
        Assert.True(FarmStorageManager.CheckForOverflow(Egg, 2).success);

        var tooMuch = Batch(Egg, 5);
        tooMuch.LootTables.Add("Debris_Wood_loot");
        Assert.Equal(DooberBatch.Result.UtterFailure, tooMuch.MakeDooberAttempt(Vector3.Zero, "test"));
        Assert.Empty(tooMuch.DroppedDoobers!);
        // A refused harvest must not use up a draw, or its prize would be lost without having been
        // seen.
        Assert.Equal(0, (LootTableManager.Instance!.GetBlobDataToSave()["Debris_Wood_loot"] as BlobSaveDictionary)!["uc"]);

        Game.Run(1.5f);
        Assert.Equal(48, Held(FarmStorageType.Barn));
    }

    [Fact]
    public void AFullBarnDoesNotStopFieldsFromBeingHarvested()
    {
        const string Table = "Wheat_Crop_loot";
        var loot = LootTableManager.Instance!;
        // Uses up draws until the next one holds something for the barn, since the test proves
        // nothing without it. The number of slots bounds the search.
        for (var i = 0; !loot.PeekDoobers(Table, null, 1).Keys.Any(FarmStorageManager.IsBarnItem); i++)
        {
            Assert.True(i < LootTable.SlotsPerQueue, "Nothing is ever found in the wheat");
            loot.RollDoobers(Table, null, 1);
        }
        Purse.Add(Egg, FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn));
        Assert.True(LootTableManager.HasRoomFor(Table));
        loot.SpawnDoobersAt(Table, Vector3.Zero, 0f, 1);
        Game.Run(3f);
        // The wheat arrives, and the find for the full barn is left out instead of stopping the
        // harvest.
        Assert.Equal((2, FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn)), (FarmStorageManager.GetItemCount(Wheat), Held(FarmStorageType.Barn)));
        // With the 2 from the harvest the silo is now full too, and this does stop the next one.
        Purse.Add(Wheat, FarmStorageManager.CurrentItemLimit(FarmStorageType.Silo) - 2);
        Assert.False(LootTableManager.HasRoomFor(Table));
    }

    [Fact]
    public void SeveralHarvestsWithoutRoomShowOnlyOneNotice()
    {
        Game.GoToTheFarm();
        Purse.Add(Egg, 50);
        for (var i = 0; i < 8; i++)
        {
            Assert.Equal(DooberBatch.Result.UtterFailure, Batch(Egg, 1).MakeDooberAttempt(Vector3.Zero, "test"));
            Game.Run(0.1f);
        }
        Game.Run(1f);
        Assert.Single(SceneObject.FindAll<GenericActionToaster>());
        // A failed harvest only shows the notice; the upgrade window waits for a tap on it.
        Assert.Null(SceneObject.FindFirst<StorageUpgradeDialog>());
        Game.Tap("ActionNotice(Clone)/Do");
        Game.Run(1f);
        Assert.Single(SceneObject.FindAll<StorageUpgradeDialog>());
        Game.Strike(Key.Escape);
        Game.Run(1f);
        Assert.False(WQUIManager.Instance!.AnyOpenDialogs());
    }

    [Fact]
    public void RewardsAreReducedToWhatFitsInTheStorage()
    {
        Purse.Add(Egg, 40);
        var rewards = new Dictionary<string, int> { [Egg] = 25, [Wheat] = 30 };
        // 40 eggs leave room for 10, so 25 shrink to 10 in the given dictionary itself. Wheat goes
        // to the silo and keeps its 30.
        Assert.Equal(DooberBatch.Result.SomeItemsDiscarded, DooberBatch.DiscardOverflow(rewards, showDialogOnFailure: false));
        Assert.Equal(new Dictionary<string, int> { [Egg] = 10, [Wheat] = 30 }, rewards);

        Purse.Add(Egg, 10);
        var full = Batch(Egg, 4);
        full.OverflowMode = VaultOverflowMode.Discard;
        // Nothing of the batch fits any more, so discarding would leave no reward and counts as
        // failure. Ignore lets the same batch pass.
        Assert.Equal(DooberBatch.Result.UtterFailure, full.TestDooberAttempt(showDialogsOnFailure: false));
        full.OverflowMode = VaultOverflowMode.Ignore;
        Assert.Equal(DooberBatch.Result.Success, full.TestDooberAttempt(showDialogsOnFailure: false));
    }

    [Fact]
    public void AMissingBarnMaterialCanBeBoughtSeparatelyAndOnlyOnce()
    {
        LocalServices.JourneySteps.All["have"]("key 50");
        var (need, gems) = (FarmStorageManager.LevelUpRequirements(FarmStorageType.Barn)!.First(static need => need.Key != "coin"), 0);
        // One piece is missing, so there is something to buy.
        LocalServices.JourneySteps.All["have"]($"{need.Key} {need.Value - 1}");
        // Adds up the prices, so that a second purchase would show both in the sum and in the gems
        // left.
        StorageUpgradeRequirementCell.OnStorageUpgradeItemBuyout += (_, price, _, _, _) => gems += price;
        BarnUpgradeGuide.Open(FarmStorageType.Barn);
        Game.Run(1f);
        var cell = SceneObject.FindAll<StorageUpgradeRequirementCell>().First(static cell => cell.buyButton != null && cell.buyButton.Active);
        cell.OnBuyButtonClick();
        cell.OnBuyButtonClick();
        Game.Run(1f);
        Assert.Equal((need.Value, 50 - gems), (Purse.GetCount(need.Key), Purse.GetCount("key")));
        Assert.InRange(gems, 1, 49);
    }

    /// <summary>The list asks 31 gems for the 44,500 coins of the barn's tenth step.</summary>
    [Theory]
    [InlineData(10, 44500, 31)]
    [InlineData(10, 500, 1)]
    [InlineData(30, 44500, 5)]
    public void CoinsForALargerBarnCostNoMoreGemsThanElsewhere(int level, int coins, int gems)
    {
        HUD.SetCurrency("level", level);
        // In proportion to the full price, 500 coins would be about a third of a gem, but the
        // least price is 1. At level 30 the same 44,500 coins cost 5 gems instead of 31.
        Assert.Equal(gems, FarmStorageManager.GetCoinPrice(FarmStorageType.Barn, 10, coins));
        HUD.SetCurrency("level", 1);
    }

    [Fact]
    public void ManyQuickTapsUpgradeTheBarnByOnlyOneLevel()
    {
        foreach (var (item, _) in FarmStorageManager.LevelUpRequirements(FarmStorageType.Barn)!)
            Purse.Add(item, 100_000, allowMaxOverflow: true);
        var level = VaultManager.Instance!.Level;
        StorageUpgradeDialog.Open(FarmStorageType.Barn);
        Game.Run(2f);
        var button = SceneObject.FindFirst<StorageUpgradeDialog>()!.upgradeButton;
        var place = Camera.Showing(button.Layer)!.WorldToScreen(button.Position);
        // No game time is run between the taps, so the window has no chance to settle after the
        // first upgrade.
        for (var i = 0; i < 30; i++)
            Game.TapAt((place.X - Screen.Width / 2f) / Screen.PixelsPerUnit, (place.Y - Screen.Height / 2f) / Screen.PixelsPerUnit);
        Assert.Equal(level + 1, VaultManager.Instance.Level);
    }

    [Theory]
    [InlineData(0.2f, 1)]
    [InlineData(0.7f, 2)]
    public void ASecondPressOfAKeyIsNoOrderForAnotherLevel(float seconds, int levels)
    {
        foreach (var (item, _) in FarmStorageManager.LevelUpRequirements(FarmStorageType.Barn)!)
            Purse.Add(item, 100_000, allowMaxOverflow: true);
        var level = VaultManager.Instance!.Level;
        StorageUpgradeDialog.Open(FarmStorageType.Barn);
        Game.Run(2f);
        Game.Strike(Key.Space);
        // After 0.2 seconds the second press still belongs to the first and is ignored; after 0.7
        // it is a new order.
        Game.Run(seconds);
        Game.Strike(Key.Space);
        Assert.Equal(level + levels, VaultManager.Instance.Level);
    }

    /// <summary>The second click of two was meant for what stood there before the window.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AWindowThatOpensUnderThePointerSellsNoLargerBarnAtOnce(bool isWithGoods)
    {
        foreach (var (item, _) in FarmStorageManager.LevelUpRequirements(FarmStorageType.Barn)!)
            Purse.Add(item, 100_000, allowMaxOverflow: true);
        var level = VaultManager.Instance!.Level;
        // The first round waits long enough, and its tap buys a level. The second taps after 0.9
        // seconds and must buy none, so both rounds expect the same level.
        foreach (var seconds in (float[])[2f, 0.9f])
        {
            if (isWithGoods)
                WQUIManager.Instance!.OpenCustomDialog<StorageDialog>()!.SetCategoryByCategoryId(FarmStorageType.Barn);
            else
                StorageUpgradeDialog.Open(FarmStorageType.Barn);
            Game.Run(seconds);
            var button = SceneObject.FindFirst<StorageUpgradeDialog>()!.upgradeButton;
            var place = Camera.Showing(button.Layer)!.WorldToScreen(button.Position);
            Game.TapAt((place.X - Screen.Width / 2f) / Screen.PixelsPerUnit, (place.Y - Screen.Height / 2f) / Screen.PixelsPerUnit);
            Assert.Equal(level + 1, VaultManager.Instance.Level);
            WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        }
    }

    /// <param name="missing">How many planks are missing. Gems pay for them.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ALargerBarnTakesMostOfTheCoinsOnlyAfterAQuestion(int missing)
    {
        // The first step costs too little for a question.
        FarmStorageManager.Upgrade(FarmStorageType.Barn);
        foreach (var (item, need) in FarmStorageManager.LevelUpRequirements(FarmStorageType.Barn)!)
            JourneySteps.All["have"]($"{item} {(item == "Planks_01" ? need - missing : need)}");
        var level = VaultManager.Instance!.Level;
        StorageUpgradeDialog.Open(FarmStorageType.Barn);
        Game.Run(1f);
        Game.Tap("StorageUpgrade(Clone)/Grow");
        Game.Run(1f);
        // The tap has only raised the question, and nothing is built until it is answered.
        Assert.Equal(level, VaultManager.Instance.Level);
        Game.Tap("GenericDialog(Clone)/First");
        Game.Run(1f);
        Assert.Equal((level + 1, 0), (VaultManager.Instance.Level, InventoryHelper.CountOf("coin")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ClosingTheBarnUpgradeReturnsToWhereThePlayerWas(bool isFromGoods)
    {
        Game.GoToTheFarm();
        foreach (var (item, _) in FarmStorageManager.LevelUpRequirements(FarmStorageType.Barn)!)
            Purse.Add(item, 1000, allowMaxOverflow: true);
        StorageUpgradeDialog.Open(FarmStorageType.Barn, isFromGoods);
        Game.Run(1f);
        var window = SceneObject.FindFirst<StorageUpgradeDialog>()!;
        // The player has so many materials that buying two levels for gems would be a bad deal, so it isn't offered.
        Assert.False(window.upgrade2Button!.Active);
        // Closes straight after the order, without giving the upgrade any time.
        window.OnUpgradeButtonClick();
        window.OnClose();
        Game.Run(1f);
        // The goods come back only if the upgrade was opened from them; otherwise no dialog may be
        // left.
        Assert.Equal(isFromGoods, SceneObject.FindFirst<StorageDialog>() != null);
        Assert.Equal(isFromGoods, WQUIManager.Instance!.AnyOpenDialogs());
    }

    [Fact]
    public void AnUpgradedSiloStoresWheatWithoutCountingItAlsoWhenItIsFull()
    {
        Purse.Add(Wheat, 40);
        Purse.Add("Corn_01", 4);
        Assert.Equal(44, Held(FarmStorageType.Silo));
        Assert.False(FarmStorageManager.CheckForOverflow("Corn_01", 10).success);
        FarmStorageManager.Upgrade(FarmStorageType.Silo);
        FarmStorageManager.Upgrade(FarmStorageType.Silo);
        // Two steps lead to level 3, where the 40 wheat no longer count and only the 4 corn do.
        Assert.Equal((3, 4), (SiloManager.Instance!.Level, Held(FarmStorageType.Silo)));

        Purse.Add("Corn_01", FarmStorageManager.CurrentItemLimit(FarmStorageType.Silo) - 4);
        Assert.False(FarmStorageManager.CheckForOverflow("Corn_01", 1).success);
        Assert.True(LootTableManager.HasRoomFor("Wheat_Crop_loot"));
        // The corn fills the silo to its limit, yet wheat still goes in: 40 and 2 make 42.
        Purse.Add(Wheat, 2);
        Assert.Equal(42, FarmStorageManager.GetItemCount(FarmStorageType.Silo, Wheat));
    }

    [Fact]
    public void ALargeRewardDropsAsASinglePickup()
    {
        Assert.Equal(3, WQUIManager.Instance!.SprayDoobersForResource("key", 25, 10, Vector3.Zero, 0f));
        Game.Run(0.1f);
        Assert.Equal(25, InventoryHelper.Doobers!.GetCount("key"));
        // The call returns 3, but a single pickup lies there and carries all 25 gems.
        Assert.Equal([25], SceneObject.FindAll<WQDoober>().Select(static pickup => pickup.Amount));
    }

    [Fact]
    public void ThreeTreasureChestsAppearEachDayOneSoonAfterAnother()
    {
        var opened = 0;
        TreasureChestController.OnRewardsApplied += _ => opened++;
        Game.Tap("Market_HUD(Clone)/Farm");
        Game.WaitFor("Farm_HUD(Clone)/Market");
        for (var i = 0; i < 3; i++)
        {
            Game.WaitFor("TreasureChest(Clone)");
            Game.Run(1f);
            Game.Tap("TreasureChest(Clone)");
            Game.Run(0.5f);
            Game.Tap("HopeBox(Clone)/Take");
            Game.Run(2f);
            Assert.Equal(i + 1, opened);
            Assert.Null(Game.Find("TreasureChest(Clone)"));
            // Lets the pause before the next chest pass without playing through it.
            Game.Skip(61);
        }
        Game.Run(1f);
        Assert.Null(Game.Find("TreasureChest(Clone)"));

        Game.SaveAndRestart(3600);
        Game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        Game.Run(2f);
        // An hour later it is still the same day for the chests, and no fourth one may come.
        Assert.Null(SceneObject.FindActive("TreasureChest(Clone)"));
        // With the hour of the restart this makes 24, after which chests appear again.
        Game.Skip(23 * 3600);
        Game.Run(1f);
        Assert.NotNull(SceneObject.FindFirst<TreasureChestController>());
    }

    [Fact]
    public void SourcesInTheGuideYieldTheirGoodsAndDropRatesAddUpToAtMostOne()
    {
        Assert.All(TuJianItem.All.Where(static entry => entry.id.EndsWith("_01", StringComparison.Ordinal) && entry.Source is ProtoMill), static entry =>
        {
            var table = WQProtoDatabase.GetDataByTypeAndId<ProtoLootTable>(((ProtoMill)entry.Source!).lootTableId)!;
            // The guide names a mill as the source, so the mill's loot table has to hold the item
            // among its fixed or its random drops.
            Assert.Contains(entry.id, table.fixedDrops.Concat(table.randomDrops).Select(static drop => drop.item));
        });
        // Rates are added up per xorGroup within one table, and drops without a group are left
        // out. The small excess allows for rounding of sums such as 0.5 + 0.3 + 0.2.
        foreach (var table in WQProtoDatabase.All<ProtoLootTable>())
            Assert.All(table.randomDrops.Where(static drop => !string.IsNullOrEmpty(drop.xorGroup)).GroupBy(static drop => drop.xorGroup),
                group => Assert.True(group.Sum(static drop => drop.dropRate) <= 1.0001f, table.id));
    }

    private static int Held(FarmStorageType type) => FarmStorageManager.GetTotalItemsCount(type);

    private static void Empty()
    {
        // The list is copied first, because removing items changes the collections that it is read
        // from.
        foreach (var (item, count) in FarmStorageManager.BarnItems.Concat(FarmStorageManager.SiloItems).ToArray())
            Purse.Remove(item, count);
    }

    private static DooberBatch Batch(string item, int amount) => new() { Doobers = { [item] = amount } };
}
