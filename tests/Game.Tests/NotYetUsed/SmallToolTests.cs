/*
 * Checks small helpers by calling them directly and comparing the outcome with a known value. What
 * can be saved is written out, read into a fresh object and compared there. The tests share one
 * StartedGame, which xUnit creates for the class, so whatever a test leaves in static managers is
 * still there for the next.
 */
using System.Xml.Serialization;

namespace Shopvane.NotYetUsedTests;

public sealed class SmallToolTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Theory]
    [InlineData(6, "六")]
    [InlineData(30, "三十")]
    [InlineData(68, "六十八")]
    [InlineData(328, "328")]
    public void SmallPricesAreWrittenInChineseNumerals(int price, string words)
    {
        // Reads the primary constructor parameter, which the compiler would otherwise report as
        // unread.
        _ = started;
        Assert.Equal(words, IAPManager_New.GetChineseNumber(price));
    }

    /// <summary>
    /// Prices come in millionths of a unit: 4_990_000 gives 4.99, while 5_000_000 gives a plain 5
    /// without ".00".
    /// </summary>
    [Theory]
    [InlineData(4_990_000, "USD 4.99")]
    [InlineData(990_000, "USD 0.99")]
    [InlineData(5_000_000, "USD 5")]
    public void RoundPricesHaveNoCents(long micros, string text) => Assert.Equal(text, new SkuDetails(new OrderedMap
    {
        ["price_currency_code"] = "USD", ["price_amount_micros"] = micros,
    }).getDisplayPrice());

    [Fact]
    public void ADictionaryCanBeSavedToXmlAndReadBack()
    {
        var form = new XmlSerializer(typeof(SerializableDictionary<string, bool>));
        // The empty dictionary and the key with angle brackets are the edge cases: no entries at
        // all, and a name that has to be escaped in XML.
        foreach (var written in new SerializableDictionary<string, bool>[] { [], new() { ["ProtoMill"] = true, ["<b>"] = false } })
        {
            var file = new StringWriter();
            form.Serialize(file, written);
            Assert.Equal(written, form.Deserialize(new StringReader($"{file}")));
        }
    }

    [Fact]
    public void TheCollisionMapCanBeSavedAndReadBack()
    {
        var (x, z) = (WQObstructionManager.WORLD_MIN_EDGE_X + 2, WQObstructionManager.WORLD_MIN_EDGE_Y + 5);
        WQObstructionManager.Instance!.AddObstructionAt(x, z);
        var ground = new BuildingCollisionController();
        ground.UpdateMapData();
        ground[0, 0] = BuildingCollisionController.CollisionType.Collision_Terrain;
        ground.SaveCollisionData();
        // With the obstruction gone from the manager, the second controller can know of it only
        // from the saved data.
        WQObstructionManager.Instance.RemoveObstruction(WQObstructionManager.Makekey(x, z));
        var read = new BuildingCollisionController();
        read.LoadCollisionData();
        // One obstruction square covers 3 by 3 cells: offset (2, 5) begins at cell (6, 15) and
        // ends at (8, 17), so both corners are looked at.
        Assert.Equal("Collision_Terrain Collision_Building Collision_Building", $"{read[0, 0]} {read[6, 15]} {read[8, 17]}");
    }

    [Fact]
    public void APoolReusesItsObjectsAfterAReset()
    {
        var pool = new PoolObject(static dot => dot.Active = false, static dot => dot.Active = true);
        var (first, second) = (pool.New(), pool.New());
        pool.ResetAll();
        Assert.False(second.Active);
        // After the reset the pool hands out its objects from the first one again and switches it
        // back on.
        Assert.True(pool.New() == first && first.Active);
    }
}
