/*
 * Checks item counts, prices, recipes, levels and flags against a few records held in memory. The
 * constructor starts the app, builds the managers and a player with two inventories, and runs one
 * frame; Dispose shuts the app down again. The tests fill the currency inventory and then work
 * through it directly or through InventoryHelper, ItemManager and WQLevelManager, which see the
 * same counts. The expected numbers follow from the records in Records.Load, so a changed price or
 * limit there changes them too.
 */
namespace Shopvane.FrameworkTests;

public sealed class InventoryTests : IDisposable
{
    private readonly WQInventory currency;
    /// <summary>
    /// Holds each reported change as item, new count and signed delta, in the order of the events.
    /// </summary>
    private readonly List<string> told = [];

    private sealed class Records : WQProtoDatabase
    {
        protected override void Load(OrderedDictionary<string, ProtoData> into)
        {
            // These two settings name the items that serve as gems and coins, so "key" and "coin"
            // in the tests are currencies rather than goods.
            into["HardCostCurrency"] = new ProtoSetting { stringValue = "key" };
            into["SoftCostCurrency"] = new ProtoSetting { stringValue = "coin" };
            into["wood"] = new ProtoInventoryItem { hardCashPrice = 2, sellPrice = 5, maxInventoryCount = 100 };
            into["milk"] = new ProtoInventoryItem { hardCashPrice = 3, maxInventoryCount = 100, allowMaxOverflow = true };
            into["cheese"] = new ProtoInventoryItem { purchaseCosts = [new("milk", 2)] };
            // Egg and hen need each other, so a search through the ingredients must notice the
            // circle to come to an end.
            into["egg"] = new ProtoInventoryItem { purchaseCosts = [new("hen", 1)] };
            into["hen"] = new ProtoInventoryItem { purchaseCosts = [new("egg", 1)] };
            into["bread"] = new ProtoInventoryItem { source1 = "bakery" };
            into["L1"] = new ProtoLevel { level = 1, coinsPerCrown = 100 };
            into["L2"] = new ProtoLevel { level = 2, xpRequirement = 100, coinsPerCrown = 100 };
            into["L3"] = new ProtoLevel { level = 3, xpRequirement = 250, coinsPerCrown = 100 };
        }
    }

    public InventoryTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        var managers = new SceneObject("Managers");
        managers.Add<Records>();
        managers.Add<WQPlayer>();
        managers.Add<ItemManager>();
        // The player stays inactive until both inventories have their names, because Inventory can
        // set a name only after Add has made the component.
        var player = new SceneObject("Player") { Active = false };
        currency = Inventory(player, "currency");
        Inventory(player, "flags");
        player.Active = true;
        managers.Add<WQLevelManager>();
        App.Frame(0.02f);
        // Listening starts after the setup, so the list holds nothing that happened while the
        // scene was built.
        WQEngineNotifications.ResourceChanged += (_, item, count, delta, _) => told.Add($"{item} {count} {delta:+0;-0;0}");
    }

    public void Dispose() => App.Shutdown();

    [Fact]
    public void FamilyBonusShortensProductionTime()
    {
        // 3600 seconds are 60 minutes; the value of 100 at level 4 takes off a tenth, which leaves
        // 54.
        var hour = new ProtoInventoryItem { creationTimeSeconds = 3600 };
        Assert.Equal(60f, hour.timeMinutes());
        QXFamily.FamilyInfoMgr.Instance.RefreshMateAddition(QXFamily.SkillFeature.Mill, 4, 100);
        // A lower level that arrives later doesn't replace the higher one.
        QXFamily.FamilyInfoMgr.Instance.RefreshMateAddition(QXFamily.SkillFeature.Mill, 2, 30);
        Assert.Equal(54f, hour.timeMinutes());
    }

    [Fact]
    public void ItemCountsStayWithinLimitsAndChangesAreReported()
    {
        // Wood stops at its maximum of 100 and at zero, yet the event carries the requested
        // amount: 80 + 50 reports a count of 100 with +50. Removing nails that aren't there
        // reports nothing, and coins stay at int.MaxValue instead of wrapping round to a negative
        // count.
        currency.Add("wood", 80);
        currency.Add("wood", 50);
        currency.Remove("wood", 30);
        currency.Remove("wood", 500);
        currency.Remove("nails", 1);
        currency.Add("coin", int.MaxValue);
        currency.Add("coin", 5);
        Assert.Equal(["wood 80 +80", "wood 100 +50", "wood 70 -30", "wood 0 -500", "coin 2147483647 +2147483647", "coin 2147483647 +5"], told);
        Assert.Throws<ArgumentOutOfRangeException>(() => currency.Add("wood", -1));
    }

    [Fact]
    public void RestoredItemCountsAreCappedUnlessOverflowIsAllowed()
    {
        currency.Add("coin", 7);
        currency.Add("milk", 120);
        currency.Add("wood", 150);
        var saved = Json.Write(currency.GetBlobDataToSave());
        Assert.Equal("""{"coin":7,"milk":120,"wood":150}""", saved);

        // The saved 150 pieces of wood are cut to their maximum of 100 here, while milk keeps 120
        // because its record allows overflow. Coins have no item record and so no limit, and the
        // text under "note" is left out because it isn't a count.
        currency.RestoreFromBlobData(Json.ReadMap("""{"coin":7,"milk":120,"wood":150,"note":"x"}""")!);

        Assert.Equal([7, 120, 100], currency.Items.Select(i => i.Value));
    }

    [Fact]
    public void RequirementsAreDeductedCompletelyOrNotAtAll()
    {
        currency.Add("wood", 5);
        currency.Add("key", 3);
        // Each entry alone could be met from 5 pieces of wood, but together they need 6, so
        // entries for the same item must be added up before anything is taken.
        Assert.False(currency.DeductInventory(List(("wood", 3), ("wood", 3)), ""));
        // One piece of wood is missing and costs two gems, but the list itself needs all three gems.
        Assert.False(InventoryHelper.DeductRequirements(List(("key", 3), ("wood", 6)), currency, ""));
        // The offer said one gem, but now more wood is missing.
        Assert.False(InventoryHelper.DeductRequirements(List(("wood", 6)), currency, "", agreedPrice: 1));
        Assert.Equal((5, 3), (currency.GetCount("wood"), currency.GetCount("key")));

        var price = 0;
        var bought = new Dictionary<string, int>();
        // One missing piece of wood costs 2 gems and the list takes 1 more, which uses up all 3.
        // The price covers only the bought wood, not the gem in the list.
        Assert.True(InventoryHelper.DeductRequirements(List(("wood", 6), ("key", 1)), currency, ref price, bought, ""));
        Assert.Equal((2, 1, 0, 0), (price, bought["wood"], currency.GetCount("wood"), currency.GetCount("key")));
    }

    [Fact]
    public void SellingIsLimitedToItemsInStock()
    {
        currency.Add("wood", 10);
        currency.Add("nails", 4);
        // Only the wood brings in money, 3 × 5 = 15: nails have no sell price and stay in the
        // inventory, and there is no milk to sell. The second sale asks for 50 but gets 7 × 5 = 35
        // for what is left.
        Assert.Equal(15, InventoryHelper.SellItems(List(("wood", 3), ("nails", 4), ("milk", 1)), currency, out var coins));
        Assert.Equal((15, 7, 4), (coins.Doobers["coin"], currency.GetCount("wood"), currency.GetCount("nails")));
        Assert.Equal(35, InventoryHelper.SellItems(List(("wood", 50)), currency, out _));
    }

    [Theory]
    [InlineData("key", 7, 7)]
    [InlineData("coin", 250, 2)]
    [InlineData("coin", 99, 1)]
    [InlineData("wood", 4, 8)]
    [InlineData("unknown", 50, 1)]
    public void EverythingHasAPriceInGems(string item, int amount, int price)
    {
        // The coin rate is kept in the level records, so the player needs a level before coins are
        // priced. At 100 coins per gem, 250 coins cost 2 gems, and 99 coins still cost 1; an item
        // without a record costs 1 as well.
        currency.Add("level", 1);
        Assert.Equal(price, ItemManager.Instance!.GetItemCost(item, amount));
    }

    [Theory]
    [InlineData("cheese", true)]
    [InlineData("egg", false)]
    [InlineData("bread", false)]
    [InlineData("unknown", true)]
    public void MakingAnItemNeedsItsWorkshopAndIngredients(string item, bool possible) =>
        Assert.Equal(possible, ItemManager.Instance!.CanMakeItem(item));

    [Theory]
    [InlineData(120, 1, 120, 2)]
    [InlineData(120, 3, 250, 3)]
    [InlineData(120, 2, 120, 2)]
    public void NormalizeRaisesLevelOrXpToMatchTheOther(int xp, int level, int newXp, int newLevel)
    {
        currency.Add("xp", xp);
        currency.Add("level", level);
        WQLevelManager.Instance!.Normalize();
        Assert.Equal((newXp, newLevel), (WQLevelManager.XPCount, WQLevelManager.CurLevel));
    }

    [Fact]
    public void HighWaterFlagNeverLowersAFlagAndZeroRemovesIt()
    {
        InventoryHelper.SetFlag("met", 5);
        InventoryHelper.HighWaterFlag("met", 4);
        Assert.Equal(5, InventoryHelper.GetFlag("met"));
        InventoryHelper.SetFlag("met", 0);
        Assert.Equal((0, false), (InventoryHelper.GetFlag("met"), InventoryHelper.Flags!.GetAllItems().Contains("met")));
    }

    private static WQInventory Inventory(SceneObject player, string name)
    {
        var made = player.Add<WQInventory>();
        // The name is set through the member lookup, by the field's own name, so renaming that
        // field breaks every test here.
        AuthoredMember.Find(typeof(WQInventory), "_name")!.Set(made, name);
        return made;
    }

    private static KeyValuePair<string, int>[] List(params (string Item, int Count)[] items) =>
        Array.ConvertAll(items, item => KeyValuePair.Create(item.Item, item.Count));
}
