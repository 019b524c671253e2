/*
 * Checks when a news card may be shown, by asking CheckRequirements after setting up only what the
 * rule needs. QuestWorld.Start receives the records of each test, and the manager components are
 * added to fresh scene objects. The rules covered are the cooldown after postponing, the network
 * and the packages of a sale.
 */
namespace Shopvane.EventsTests;

public sealed class MotdTests : GameTest
{
    [Fact]
    public void APostponedNewsCardStaysHiddenAfterARestart()
    {
        var card = new ProtoMotd { id = "rate", cardType = MotdCardType.RateThisGame, cooldownSeconds = 60, variants = [2] };
        QuestWorld.Start(card);
        var manager = new SceneObject("Messages").Add<MotdManager>();
        Assert.True(card.CheckRequirements());
        manager.BeginManualCooldown(card);
        Assert.False(card.CheckRequirements());

        var saved = Json.ReadMap(Json.Write(manager.GetBlobDataToSave()!))!;
        // Clears the expiry on the card itself, so that only the restored data can hide it again.
        card.runtimeCooldownExpiration = 0;
        manager.RestoreFromBlobData(saved);
        Assert.False(card.CheckRequirements());
    }

    [Theory]
    [InlineData(MotdCardType.StarterPack, false)]
    [InlineData(MotdCardType.RepeatBuyer, false)]
    [InlineData(MotdCardType.WelcomeWagon, false)]
    [InlineData(MotdCardType.RateThisGame, true)]
    public void OfferCardsAreHiddenWithoutANetwork(MotdCardType type, bool isShown)
    {
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = false };
        var card = new ProtoMotd { id = "card", cardType = type };
        QuestWorld.Start(card);
        Assert.Equal(isShown, card.CheckRequirements());
    }

    [Theory]
    [InlineData(1, true, true)]
    [InlineData(1, false, false)]
    [InlineData(2, true, false)]
    public void ASaleIsShownOnlyWhenItHasAPackageForThePlayer(int variant, bool isSold, bool isShown)
    {
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = true };
        var card = new ProtoMotd { id = "card", cardType = MotdCardType.FlashSale, experimentName = "try", variants = [variant], flashSaleId = "sale" };
        new SceneObject("Experiments").Add<ExperimentManager>();
        // The experiment's default is the tested variant, while the one package belongs to variant
        // 1. With variant 2 no package fits, and with variant 1 the purchase must also have
        // showToUser set.
        QuestWorld.Start(card, new ProtoExperiment { id = "try", defaultValue = variant }, new ProtoInAppPurchase { id = "pack", showToUser = isSold },
            new ProtoFlashSaleMotd { id = "sale", packages = [new() { experimentVariant = 1, iapKeys = ["pack"] }] });
        Assert.Equal(isShown, card.CheckRequirements());
    }
}
