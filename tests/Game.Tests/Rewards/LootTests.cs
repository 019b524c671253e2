/*
 * Checks how loot tables turn their records into drops. Most tests build a record, make it usable
 * through Ready and then roll it or ask for a hero's bonus; the last one goes through
 * LootTableManager with a small database of its own. Rolls come from a queue in which the drop
 * rates hold exactly, and a seed with a use count is enough to rebuild that queue. The constructor
 * begins the app for each test and Dispose shuts it down.
 */
namespace Shopvane.RewardsTests;

public sealed class LootTests : IDisposable
{
    public LootTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
    }

    public void Dispose() => App.Shutdown();

    [Fact]
    public void AThousandRollsMatchTheDropRatesExactly()
    {
        // The rates in group g add up to 0.2 + 0.3 + 0.5 = 1, so each roll must hold exactly one
        // of a, b and c. The item "never" is given no rate and must not appear.
        var table = Ready(new ProtoLootTable
        {
            fixedDrops = [new() { item = "coin", amount = 5 }],
            randomDrops =
            [
                new() { item = "quarter", amount = 1, dropRate = 0.25f },
                new() { item = "never", amount = 1 },
                new() { item = "a", amount = 1, dropRate = 0.2f, xorGroup = "g" },
                new() { item = "b", amount = 1, dropRate = 0.3f, xorGroup = "g" },
                new() { item = "c", amount = 1, dropRate = 0.5f, xorGroup = "g" },
            ],
        });
        var counts = new Dictionary<string, int>();
        for (var i = 0; i < LootTable.SlotsPerQueue; i++)
        {
            var roll = table.DequeueRandomRoll(null).ToList();
            Assert.Single(roll, drop => drop.Key is "a" or "b" or "c");
            // Each drop counts as 1 whatever its amount, so the coins reach 1000 and not 5000.
            counts.AddWith(roll.Select(drop => KeyValuePair.Create(drop.Key, 1)));
        }

        // The counts are the rates times 1000 rolls, for example 0.25 * 1000 = 250, with no
        // tolerance because a whole queue has been used.
        Assert.Equal((1000, 250, 200, 300, 500), (counts["coin"], counts["quarter"], counts["a"], counts["b"], counts["c"]));
        Assert.False(counts.ContainsKey("never"));
        // The use count is back at 0 after the last roll of a queue rather than standing at 1000.
        Assert.Equal((5, 0), (table.RandomSeed, table.UseCount));
    }

    [Fact]
    public void LootRollsCanBePeekedAndRestoredFromSeedAndUseCount()
    {
        var drops = Enumerable.Range(0, 4).Select(i => new ProtoRandomLootInfo { item = "i" + i, amount = 1, dropRate = 0.4f });
        var record = new ProtoLootTable { randomDrops = [.. drops] };
        var table = Ready(record);
        // After 437 rolls the table stands inside a queue, so the restored one must match its
        // position as well as its seed. Count() runs through each roll to its end.
        for (var i = 0; i < 437; i++)
            table.DequeueRandomRoll(null).Count();
        var restored = new LootTable(record);
        restored.GenerateQueue(table.RandomSeed, table.UseCount);

        // 437 + 600 = 1037 rolls cross the end of a 1000-roll queue, so the queue that follows
        // must agree too.
        for (var i = 0; i < 600; i++)
        {
            // The peeked roll is copied into a list before the same roll is taken from the queue.
            var expected = table.PeekRandomRoll(null).ToList();
            Assert.Equal(expected, table.DequeueRandomRoll(null));
            Assert.Equal(expected, restored.DequeueRandomRoll(null));
        }
    }

    [Fact]
    public void LimitedDropStopsAtItsMaximum()
    {
        var table = Ready(new ProtoLootTable { fixedDrops = [new() { item = "map", amount = 1, maxDoober = 2 }] });
        // Five rolls would give five maps, but maxDoober ends them after two.
        Assert.Equal(2, Enumerable.Range(0, 5).Sum(_ => table.DequeueRandomRoll(null).Count()));
    }

    /// <summary>
    /// The expected values follow the heroes in order. Ben sets the amount to 5 and anna adds 2, so
    /// "anna ben" ends at 5 and "ben anna" at 7. Rates add up to at most 1: anna and ben give 0.1 +
    /// 0.3 = 0.4, while four carls, who use the row without a hero, would give 1.2. The name
    /// "anna_02" counts as anna, and an empty team gets nothing.
    /// </summary>
    [Theory]
    [InlineData("anna ben", 5, 0.4f)]
    [InlineData("ben anna", 7, 0.4f)]
    [InlineData("carl carl carl carl", 1, 1f)]
    [InlineData("anna_02", 2, 0.1f)]
    [InlineData("", 0, 0f)]
    public void HeroesIncreaseDropChanceAndAmount(string heroes, int amount, float rate)
    {
        var table = Ready(new ProtoLootTable
        {
            heroDrops =
            [
                new() { item = "gem", amount = 1, dropRate = 0.3f },
                new() { item = "gem", hero = "anna", amount = 2, addAmount = true, dropRate = 0.1f },
                new() { item = "gem", hero = "ben", amount = 5, dropRate = 0.3f },
            ],
        });
        var team = heroes.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(amount, table.ComputeHeroAmount("gem", team));
        // Added floats are rarely exact, so the rates are compared to five decimal places.
        Assert.Equal(rate, table.ComputeHeroDropRate("gem", team, checkFirstTimeGuarantee: false), 5);
    }

    private sealed class Tables : WQProtoDatabase
    {
        protected override void Load(OrderedDictionary<string, ProtoData> into)
        {
            // This table lists the item "a" twice and comes before the sound one, so a failure
            // here must not keep the next table from being prepared.
            into["twice"] = new ProtoLootTable { randomDrops = [new() { item = "a", amount = 1 }, new() { item = "a", amount = 2 }] };
            into["sound"] = new ProtoLootTable { randomDrops = [new() { item = "a", amount = 3, dropRate = 1f }] };
        }
    }

    [Fact]
    public void FaultyLootTableDoesNotAffectOthers()
    {
        var loot = new SceneObject("Managers").Add<Tables>().Owner.Add<LootTableManager>();
        App.Frame(0.02f);
        // The tables are rolled only after the load notification, which follows a first frame with
        // the new components.
        WQEngineNotifications.RaiseGameDidLoad();
        Assert.Empty(loot.RollDoobers("twice", null, 1));
        Assert.Equal(3, loot.RollDoobers("sound", null, 1)["a"]);
    }

    /// <summary>
    /// A new table is told that the game has loaded before it is used. A restored table skips this
    /// and calls GenerateQueue with its seed and use count instead.
    /// </summary>
    private static LootTable Ready(ProtoLootTable record)
    {
        var table = new LootTable(record);
        table.OnGameDidLoad();
        return table;
    }
}
