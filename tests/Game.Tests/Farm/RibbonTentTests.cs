/*
 * Checks the tent's exchange of ribbons, its call for attention and the order of its prizes. Most
 * steps bypass the screen: a RewardCard is taken from the open dialog, set up with one item and
 * told to exchange, and the inventory is compared before and after. Tests of the tent's place
 * build one by hand with the name CountyFair_01, which the cards get too. The class shares one
 * game, so changed levels and item data are put back at the end.
 */
using QX.Vdk.VLocalization;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>The tent that sells prizes for ribbons.</summary>
public sealed class RibbonTentTests(StartedGame game) : IClassFixture<StartedGame>
{
    [Fact]
    public void RibbonsCanBeExchangedForPrizesOneByOneOrAfterAQuestionAllAtOnce()
    {
        JourneySteps.All["have"]("Blue_Ribbon_01 5");
        var gems = InventoryHelper.CountOf("key");
        var tent = WQUIManager.Instance!.OpenDialogByName("PrizeTent")!.Get<RewardDialog>()!;
        var card = tent.Owner.GetInChildren<RewardCard>(includeInactive: true)!;
        card.Setup(tent, Item("key"), "CountyFair_01");
        card.OnExchange();
        Assert.Equal(4, InventoryHelper.CountOf("Blue_Ribbon_01"));
        card.OnExchangeAll();
        // Asking for all of them takes nothing yet; the question has to be answered first.
        Assert.Equal(4, InventoryHelper.CountOf("Blue_Ribbon_01"));
        game.Play.Tap("GenericDialog(Clone)/First");
        // A second order right after the answer must not pay twice. Five ribbons at three gems
        // make the 15 below, the single exchange included.
        card.OnExchangeAll();
        game.Play.Run(5f);
        Assert.Equal((0, gems + 15), (InventoryHelper.CountOf("Blue_Ribbon_01"), InventoryHelper.CountOf("key")));
    }

    [Fact]
    public void TheTentCallsWhenManyRibbonsHaveComeUntilThePlayerLooksIn()
    {
        var place = new SceneObject("Tent").Add<MyWorkshopCollect>();
        place.Owner.Add<WQDataScript>().ProtoInstanceName = "CountyFair_01";
        place.call = new SceneObject("Call", place.Owner);
        JourneySteps.All["have"]("Blue_Ribbon_01 25");
        game.Play.Run(0.1f);
        // With 25 ribbons in hand the tent calls by itself after a moment, without any dialog
        // being opened.
        Assert.True(place.call.Active);
        // Setting the dialog up with this place counts as looking in, and the ribbons are still
        // there when the call ends.
        WQUIManager.Instance!.OpenDialogByName("PrizeTent")!.Get<RewardDialog>()!.Setup(place);
        game.Play.Run(0.1f);
        Assert.False(place.call.Active);
        EngineObject.Destroy(place.Owner);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>A blue ribbon is the rarest, and buys three gems.</summary>
    [Theory]
    [InlineData(15)]
    [InlineData(30)]
    public void ARedRibbonBuysAsManyCoinsAsAboutTwoGems(int level)
    {
        HUD.SetCurrency("level", level);
        JourneySteps.All["have"]("Red_Ribbon_01 1");
        var tent = WQUIManager.Instance!.OpenDialogByName("PrizeTent")!.Get<RewardDialog>()!;
        var card = tent.Owner.GetInChildren<RewardCard>(includeInactive: true)!;
        card.Setup(tent, Item("coin"), "CountyFair_01");
        card.Refresh();
        var coins = InventoryHelper.CountOf("coin");
        card.OnExchange();
        // What was really paid is measured here, and then compared with the amount that the card
        // promises.
        var each = InventoryHelper.CountOf("coin") - coins;
        Assert.Equal("×" + LocaleFormatter.formatNumber(each), card.amountLabel.Text);
        // CoinsPerGem is read while the tested level still holds. If a gem were worth 100 coins, a
        // ribbon would have to bring 150 to 300.
        Assert.InRange(each, 1.5f * WQLevelManager.CoinsPerGem, 3f * WQLevelManager.CoinsPerGem);
        HUD.SetCurrency("level", 1);
    }

    [Fact]
    public void EventPrizesAreListedFirstAndPrizesMadeElsewhereAreHidden()
    {
        // These are the item definitions that the dialog itself reads, so the changes have to be
        // made before Setup and undone at the end.
        var (first, second, elsewhere) = (Item("Hammer_01"), Item("Shovel_01"), Item("speedseed"));
        (first.forEventId, second.forEventId, elsewhere.craftingLocationOverride) = ("Fair", "Fair", "Nowhere_01");
        var place = new SceneObject("Tent").Add<MyWorkshopCollect>();
        place.Owner.Add<WQDataScript>().ProtoInstanceName = "CountyFair_01";
        var tent = WQUIManager.Instance!.OpenDialogByName("PrizeTent")!.Get<RewardDialog>()!;
        tent.Setup(place);
        var prizes = tent.CraftGrid.Owner.GetAllInChildren<RewardCard>().Select(static card => card.nameLabel.Text).ToList();
        // Both belong to the same event, and the shovel is expected before the hammer.
        Assert.Equal([second.GetItemTitle(), first.GetItemTitle()], prizes[..2]);
        Assert.DoesNotContain(elsewhere.GetItemTitle(), prizes);
        (first.forEventId, second.forEventId, elsewhere.craftingLocationOverride) = (null, null, null);
    }

    private static ProtoInventoryItem Item(string id) => ItemManager.Instance!.GetItem(id)!;
}
