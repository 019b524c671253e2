/*
 * Covers the shelf from the draw of its goods to their purchase and replacement.
 * MaterialShelf.Draw is tested on its own with a made-up table, while the other tests work on the
 * shelf of the running game, either directly or through the page that OpenShelf returns. Sold
 * goods, swaps left and gems are shared state, and they change with time: skipping 330 seconds
 * makes a refill due, and skipping a day restores the swaps. Tests that use them up skip ahead at
 * the end for the next one.
 */
using System.Numerics;

namespace Shopvane.StoreTests;

/// <summary>Mr Finch's shelf of seeds and tools: which goods are drawn, how they are bought once, and how they are replaced.</summary>
public sealed class MaterialShelfTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void TheShelfOffersGoodsForThePlayersLevelAndListsSpecialsFirst()
    {
        // Drawn for level 3. Item 22 starts at level 4 and item 40 ends at level 2, so neither may
        // appear. Item 30 has 3 as both limits and must appear, so the limits are inclusive.
        List<ShopMaterial> rows =
        [
            .. Enumerable.Range(1, 9).Select(static id => new ShopMaterial { id = id, group = 1, MinlimitLv = 1, MaxlimitLv = 9 }),
            new() { id = 20, group = 2, MinlimitLv = 1, MaxlimitLv = 9, discount = 5 },
            new() { id = 21, group = 2, MinlimitLv = 1, MaxlimitLv = 9, sailtab = 1 },
            new() { id = 22, group = 2, MinlimitLv = 4, MaxlimitLv = 9 },
            new() { id = 30, group = 3, MinlimitLv = 3, MaxlimitLv = 3, sailtab = 2, discount = 3 },
            new() { id = 40, group = 4, MinlimitLv = 1, MaxlimitLv = 2 },
        ];

        var seen = new HashSet<int>();
        List<ShopMaterial> shelf = [];
        for (var i = 0; i < 200; i++)
        {
            // Items of group 1 that were missing from the last shelf. Seven of nine are shown, so
            // the two left out must come in the next draw. On the first round there is no earlier
            // shelf and the list is empty.
            var others = rows.Where(row => row.group == 1 && i > 0 && !shelf.Contains(row)).ToList();
            shelf = MaterialShelf.Draw(rows, 3, shelf);
            Assert.Empty(others.Except(shelf));
            var drawn = shelf.ConvertAll(static row => row.id);
            // Specials lead the shelf: sailtab 2, then sailtab 1, then the item with nothing but a
            // discount.
            Assert.Equal([30, 21, 20], drawn[..3]);
            Assert.Equal(7, drawn[3..].Distinct().Count(static id => id < 10));
            seen.UnionWith(drawn);
        }
        // Every item that suits the level is drawn sooner or later.
        Assert.Equal(12, seen.Count);
    }

    [Theory]
    [InlineData("Lantern_01", "Mine_01")]
    [InlineData("Treasure_Map_01", "Treasure_Island_01")]
    public void ProvisionsAreOnlySoldOnceAnAdventureNeedsThem(string provision, string adventure)
    {
        var opens = WQProtoDatabase.GetDataByTypeAndId<ProtoRuin>(adventure)!.levelUnlock;
        var offers = ShopTables.Read<ShopMaterial>("Asset_StoreMaterial", "Materials>0>Material").Where(row => row.items[0].key == provision);
        // The earliest offer must open at the very level that unlocks the adventure. Min throws on
        // an empty sequence, so a provision that isn't sold at all fails the test too.
        Assert.Equal(opens, offers.Min(static offer => offer.MinlimitLv));
    }

    [Fact]
    public void DoubleClickingSwapReplacesTheGoodsOnlyOnce()
    {
        InventoryHelper.AddItem("currency", "key", 200, "test");
        var page = OpenShelf();
        var (gems, swaps) = (InventoryHelper.CountOf("key"), MaterialShelf.SwapsLeft);
        page.OnSwap();
        game.Run(0.1f);
        // Comes 0.1 seconds after the first click, while that swap is still under way. One price
        // and one swap may be used up, not two.
        page.OnSwap();
        game.Run(2f);
        Assert.Equal((gems - MaterialShelf.SwapPrice, swaps - 1), (InventoryHelper.CountOf("key"), MaterialShelf.SwapsLeft));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Skip(86_400);
    }

    [Fact]
    public void GoodsForAThirdOfThePurseAreOnlySoldAfterAQuestion()
    {
        var page = OpenShelf();
        // Needs goods of at least 200 coins, since a cheap item wouldn't lead to a question even
        // at a third of the purse.
        var price = MaterialShelf.Materials.Find(static goods => goods.Price is { key: "coin", amount: >= 200 })!.price;
        HUD.SetCurrency("coin", price * 3);
        var sold = IAPManager_New.GetMaterialBuyedCount();
        // Cards are found by the price they show, written with the same thousands separators.
        page.Owner.GetAllInChildren<MaterialItemGrid>().Find(card => card.pricelabel.Text == $"{price:N0}")!.OnClickBuy();
        game.Run(1f);
        // The click alone sells nothing; the purchase waits for the dialog's first button.
        Assert.Equal(sold, IAPManager_New.GetMaterialBuyedCount());
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.Equal(sold + 1, IAPManager_New.GetMaterialBuyedCount());
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        // The next test finds new goods.
        game.Skip(330);
    }

    /// <summary>At level 6, a gem is worth 300 coins.</summary>
    [Theory]
    [InlineData(600, false)]
    [InlineData(1600, true)]
    public void AThirdOfThePurseIsOnlyWorthAQuestionIfItIsWorthSomeGems(int price, bool isAsked)
    {
        HUD.SetCurrency("level", 6);
        var page = OpenShelf();
        var card = page.Owner.GetInChildren<MaterialItemGrid>(includeInactive: true)!;
        // Replaces the goods on one card, so the price is known and doesn't depend on the draw.
        // The purse is three times the price in both cases, so the worth in gems decides: 600
        // coins are 2 gems and raise no question, 1600 are a little over 5 and do.
        card.SetGridData(page, new ShopMaterial { id = price, price = price, items = [new() { key = "Planks_01", amount = 2 }] });
        HUD.SetCurrency("coin", price * 3);
        card.OnClickBuy();
        game.Run(1f);
        Assert.Equal(isAsked, game.Find("GenericDialog(Clone)/First") is not null);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        HUD.SetCurrency("level", 1);
        // The next test finds new goods.
        game.Skip(330);
    }

    [Fact]
    public void ABoughtItemStaysSoldOutUntilTheShelfIsRefilled()
    {
        // Enough for all the swaps below, which cost 100 gems together.
        InventoryHelper.AddItem("currency", "key", 200, "test");
        MaterialShelf.RefillIfDue();
        var material = MaterialShelf.Materials[0];
        var held = InventoryHelper.CountOf(material.items[0].key);
        MaterialShelf.Take(material, Vector3.Zero);
        Assert.Equal(held + material.items[0].amount, InventoryHelper.CountOf(material.items[0].key));
        Assert.Equal((true, 1), (MaterialShelf.IsSold(material), IAPManager_New.GetMaterialBuyedCount()));
        // Buying doesn't bring the refill forward, so the sold item keeps its place.
        Assert.False(MaterialShelf.RefillIfDue());

        // Gems refill it at once, but only twenty times a day.
        var gems = InventoryHelper.CountOf("key");
        // Five more tries than allowed. Twenty succeed at 5 gems each, and the rest must cost
        // nothing. New goods also set the count of purchases back to 0.
        for (var i = 0; i < 25; i++)
            MaterialShelf.Swap(static () => { });
        Assert.Equal((gems - 100, 0, 0), (InventoryHelper.CountOf("key"), MaterialShelf.SwapsLeft, IAPManager_New.GetMaterialBuyedCount()));
        Assert.DoesNotContain(MaterialShelf.Materials, MaterialShelf.IsSold);

        game.Skip(330);
        Assert.True(MaterialShelf.RefillIfDue());
        game.Skip(86_400);
        Assert.Equal(20, MaterialShelf.SwapsLeft);
    }

    /// <summary>
    /// Opens the store at the gems and then changes to the tools tab. The three seconds let the
    /// page build its cards, which the tests search right afterwards.
    /// </summary>
    private MaterialPage OpenShelf()
    {
        var shop = StorePanel.Open("key")!;
        shop.ChangeTabCurrency(TabType.tools);
        game.Run(3f);
        return shop.materials;
    }
}
