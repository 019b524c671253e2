/*
 * Checks companions from their price to what they find, through the static PetManager and a
 * running farm. One started game serves the whole class, so gems, levels and locks outlive a test,
 * and both tests that win a companion send it away again at their end. The driver runs game time
 * between the steps, because dialogs and walkers need it.
 */
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>Companions: who has been won, what level they have reached, and what they find on the farm.</summary>
public sealed class PetTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Theory]
    [InlineData(9, "coin", 2000)]
    [InlineData(10, "key", 800)]
    [InlineData(19, "key", 800)]
    [InlineData(20, "key", 1300)]
    [InlineData(31, "key", 1300)]
    public void TheTenLevelUpgradeCostsMoreAtHigherLevels(int level, string item, int price)
    {
        var pet = PetManager.GetPetById(9)!;
        pet.Level = level;
        var cost = pet.GetSuperLevelCostByLevel();
        // Level 31 has to read back as 30, while its price is still the one that holds from level
        // 20 on.
        Assert.Equal((item, price, Math.Min(level, 30)), (cost.costType, cost.costValue, pet.Level));
    }

    [Fact]
    public void ACompanionComesWhenEnoughGemsArePaidAndHelpsAtOnce()
    {
        var cat = PetManager.GetPetById(7)!;
        JourneySteps.All["have"]($"key {cat.costKey - 1}");
        Invite();
        Assert.True(cat.IsLock);
        // This sets the gems to one more than the price, so exactly one has to be left after the
        // purchase.
        JourneySteps.All["have"]($"key {cat.costKey + 1}");
        Invite();
        Assert.Equal((false, 1), (cat.IsLock, InventoryHelper.CountOf("key")));
        Assert.True(HelperBonus.SmallAnimalPrice > 0, "The cat was paid for, and doesn't help");
        cat.IsLock = true;
        PetManager.PayPetHandler!(PetManager.Leaves, cat);

        void Invite()
        {
            // Clears what the first try may have left open, so that the tap below meets the new
            // question.
            WQUIManager.Instance!.CloseAllDialogs(immediately: true);
            game.Run(0.5f);
            WQGameNotifications.RaiseMarketBuySpecial("", "", cat);
            game.Run(0.5f);
            game.Tap("GenericDialog(Clone)/First");
            game.Run(0.5f);
        }
    }

    [Fact]
    public void AnUnlockedCompanionWalksTheFarmAndEachFindPaysOnce()
    {
        var won = PetManager.allPetList.Values.Where(static pet => !pet.IsLock).ToList();
        Assert.All(won, static pet => Assert.Equal(0, pet.costValue));
        var dog = PetManager.GetPetById(4)!;
        WalkPet.FindsThings = true;
        game.Tap("BottomRight/Farm");
        game.WaitFor("Farm_HUD(Clone)");
        // Unlocking twice must still bring a single walker.
        dog.IsLock = false;
        dog.IsLock = false;
        Assert.Equal(won.Count + 1, SceneObject.FindAll<WalkPet>().Count);

        // The goat lets all of them find 29 % more than the usual 20 coins.
        PetManager.GetPetById(5)!.Level = 30;
        game.Run(65f);
        var (coins, gems) = (InventoryHelper.CountOf("coin"), InventoryHelper.CountOf("key"));
        var walker = SceneObject.FindActive(dog.name!)!.Get<WalkPet>()!;
        // The second touch comes before any game time has passed and must not pay again.
        walker.setTouch();
        walker.setTouch();
        game.Run(5f);
        // 20 coins and 29 % more are 25.8, rounded to 26. The other possible find is one gem.
        Assert.Contains((InventoryHelper.CountOf("coin") - coins, InventoryHelper.CountOf("key") - gems), new[] { (26, 0), (0, 1) });

        PetManager.PayPetHandler!(PetManager.Leaves, dog);
        game.Run(0.1f);
        Assert.Equal(won.Count, SceneObject.FindAll<WalkPet>().Count);
    }
}
