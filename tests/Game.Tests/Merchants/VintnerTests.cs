/*
 * Checks which offers the vintner puts on her table and what happens when a basket, an offer of
 * more than one good, is sold. The first test works on the table component alone and refreshes its
 * offers many times, while the second opens her dialog on the farm and sells through a card. Both
 * rely on IsBasket to tell baskets from single goods.
 */
using Shopvane.LocalServices;

namespace Shopvane.MerchantsTests;

/// <summary>The vintner's table and her baskets.</summary>
public sealed class VintnerTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static BundleMerchantComponent Table => SceneObject.FindActive("VintnerBoard_01")!.Get<BundleMerchantComponent>()!;

    [Fact]
    public void TheVintnerWantsThreeGoodsAndTwoBasketsAndOnlyBasketsPayABonus()
    {
        JourneySteps.All["level"]("32");
        game.Run(1f);
        // The slot sale % 5 runs through 0 to 4 in turn, six times each (sale 7 replaces slot 2),
        // so the mix of three goods and two baskets must survive the replacement of either kind.
        for (var sale = 0; sale < 30; sale++)
        {
            var offers = Table.GetRefreshedOffers();
            Assert.Equal((5, 2), (offers.Count, offers.Count(IsBasket)));
            Assert.Equal(5, offers.Select(static offer => offer.id).Distinct().Count());
            Assert.All(offers, static offer => Assert.Equal(IsBasket(offer), offer.bonus > 0));
            Table.NewOffer(sale % 5);
            foreach (var offer in Table.GetOffers())
                offer.state = "";
        }
    }

    [Fact]
    public void ABasketIsSoldAsAWhole()
    {
        JourneySteps.All["level"]("32");
        game.GoToTheFarm();
        MerchantBehavior.GetInstanceById("VintnerBoard_01")!.PopMerchantDialog();
        game.WaitFor("VintnerBoard(Clone)");
        game.Run(1f);
        // The dialog opened last is the vintner's, and First throws if no card holds a basket.
        var card = WQUIManager.Instance!.GetOpenDialogs()[^1].Get<MerchantDialog>()!.OfferCells.First(static cell => IsBasket(cell.data!));
        // Held before the sale, so that the checks afterwards don't depend on what the card shows
        // by then.
        var goods = card.data!.items!;
        Assert.False(card.Checked);
        // The card may count as checked only once all goods of the basket are in stock. The extra
        // piece of each shows later that just the wished amount was taken.
        foreach (var line in goods)
            JourneySteps.All["have"]($"{line.itemId} {line.amount + 1}");
        Assert.True(card.Checked);
        var greeting = game.Text("VintnerBoard(Clone)/Speech/Text");
        var sales = InventoryHelper.Flags!.GetCount("salesAtVinyardMerchantBundle");
        card.Sell(isBuyThrough: false);
        Assert.All(goods, static line => Assert.Equal(1, InventoryHelper.CountOf(line.itemId)));
        Assert.Equal(sales + 1, InventoryHelper.Flags!.GetCount("salesAtVinyardMerchantBundle"));
        // She tries the goods, and they stay on her table.
        game.Run(4f);
        Assert.NotEqual(greeting, game.Text("VintnerBoard(Clone)/Speech/Text"));
        Assert.Equal(goods.Select(static line => line.itemId), Table.Taken);
        Assert.Equal(2, Table.GetOffers().Count(IsBasket));
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
        // Progress isn't there at once after the sale, so the test polls for up to 10 seconds.
        game.WaitFor(static () => WQAchievementManager.GetProgress("Ach_Vintner_1") > 0f, "The basket counts for no milestone", 10f);
    }

    /// <summary>
    /// A missing list and a list of one good both count as no basket; two goods are enough.
    /// </summary>
    private static bool IsBasket(ProtoMerchantOffer offer) => offer.items is { Length: > 1 };
}
