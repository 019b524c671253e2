/*
 * Tests how MarketConfManager looks up values and how the table rows are read from XML. xUnit
 * creates the class anew for every case, so the constructor provides empty tables and Dispose
 * shuts the app down again. The lookup tests add rows directly, while the reading tests pass
 * attributes through Node or whole files through File.
 */
using System.Numerics;
using System.Text;

namespace Shopvane.MarketTests;

public sealed class MarketTableTests : IDisposable
{
    private readonly MarketConfManager tables;

    public MarketTableTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Prefs.Open(null);
        // Inactive, so that no table is loaded: each case fills in what it needs.
        tables = new SceneObject("Tables") { Active = false }.Add<MarketConfManager>();
    }

    public void Dispose() => App.Shutdown();

    /// <summary>
    /// A market level gives the total praise it needs: 99 is still level 1, and 100 is level 2.
    /// Praise levels give only their own share, so the shares add up: 10, then 10 + 20 = 30, then
    /// 60. Hence 29 is level 1 and 30 is level 2. Praise beyond the last row keeps the last level.
    /// </summary>
    [Fact]
    public void PraiseDeterminesMarketAndPraiseLevels()
    {
        for (var level = 1; level <= 10; level++)
            tables.markeLevels.Add(new MarkeLevelConf { level = level, prise = 100 * (level - 1) });
        for (var level = 1; level <= 3; level++)
            tables.marketPriseLevels.Add(new MarketPriseLevelConf { level = level, prise = 10 * level });

        Assert.Equal([1, 1, 2, 3, 10], new[] { 0, 99, 100, 200, 5000 }.Select(tables.GetMarketLevel));
        Assert.Equal([0, 1, 1, 2, 3, 3], new[] { 5, 10, 29, 30, 60, 1000 }.Select(tables.GetPriseLevel));
        Assert.Equal([0, 10, 30, 60], new[] { 0, 1, 2, 3 }.Select(tables.GetPriseDataByPriseLevel));
    }

    /// <summary>
    /// A row applies up to its goodsNum: 0 goods use the row for 10, and 25 use the row for 30.
    /// Past the last row the normal number is 0. Rush hour adds the level's 4 to whatever was
    /// found, so 31 goods still give 4.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 7)]
    [InlineData(25, 5, 9)]
    [InlineData(31, 0, 4)]
    public void CustomerNumberDependsOnTheGoodsOnTheShelves(int goods, int normal, int rush)
    {
        tables.markeLevels.Add(new MarkeLevelConf { level = 1, burstAddNpcNum = 4 });
        tables.marketNpcs.Add(new MarketNpcConf { goodsNum = 10, normalNum = 3 });
        tables.marketNpcs.Add(new MarketNpcConf { goodsNum = 30, normalNum = 5 });

        tables.GetNoramlNpcNumByGoodsNum(goods, 1, out var inNormalTime, out var inRushHour);

        Assert.Equal((normal, rush), (inNormalTime, inRushHour));
    }

    [Fact]
    public void DecorationPlacesAreOrderedInAZigzag()
    {
        tables.marketContainers.Add(new MarketContainerConf { marketLevel = 1, line = 1, ContainerId = "3,4" });
        tables.marketContainers.Add(new MarketContainerConf { marketLevel = 1, line = 2, ContainerId = "5,6" });

        // The second line is reversed, so that 4 is followed by 6 and the order runs back along
        // the line.
        Assert.Equal([3, 4, 6, 5], tables.GetContainerIdByMarketLevel(1, 0)!);
        Assert.Null(tables.GetContainerIdByMarketLevel(1, 1));
    }

    [Fact]
    public void GoodsAreReadFromTheTableAndPricedByLevel()
    {
        var goods = MarketGoodConf.Load(Node("id='7' authorize='no' iconScale='1' needPrise='3|5' restockPrice='10|20|30' authorizeCoin=''"));

        Assert.True(goods.needAuthorize);
        Assert.False(goods.authorizeByCoin);
        // Missing entries are filled with zeros up to three. A fourth entry is an error, as a
        // later test shows.
        Assert.Equal([3, 5, 0], goods.needPrise);
        Assert.Equal(10, goods.restockPrice);
        goods.level = 3;
        Assert.Equal(30, goods.restockPrice);
        // There is no fourth price, so the first one applies again.
        goods.level = 4;
        Assert.Equal(10, goods.restockPrice);
    }

    [Fact]
    public void InvalidEntriesInAShelfsGoodsListAreSkipped()
    {
        var shelf = MarketShelfLevelConf.Load(Node("id='1001' goods='1,20|x|3,15'"));

        Assert.Equal([new goodsData(1, 20), new goodsData(3, 15)], shelf.goodData);
        // Only the first three numbers are used, and the 40 is dropped.
        Assert.Equal(new Vector3(10f, 20f, 30f), MarketPathDirectionConf.Load(Node("direction='(10, 20, 30, 40)'")).direction);
    }

    /// <summary>
    /// The cases are a missing attribute, a list with too many entries, and a decimal comma instead
    /// of a point.
    /// </summary>
    [Theory]
    [InlineData("iconScale='1' needPrise='0'", "authorize is missing")]
    [InlineData("authorize='0' iconScale='1' needPrise='1|2|3|4'", "needPrise")]
    [InlineData("authorize='0' iconScale='1,5' needPrise='0'", "iconScale=\"1,5\"")]
    public void TableErrorsNameTheFileLineAndAttribute(string attributes, string complaint)
    {
        var error = Assert.Throws<InvalidDataException>(() => MarketGoodConf.Load(Node(attributes)));
        Assert.StartsWith("table.xml(1): " + complaint, error.Message);
    }

    [Fact]
    public void TableErrorStopsLoadingButKeepsEarlierTables()
    {
        tables.marketprefabData = File("<marketPaths><marketPath level='1' path='a'/></marketPaths>");
        tables.marketGoodsPropertyData = File("<marketProperties/>");

        Assert.Throws<InvalidDataException>(tables.LoadData);
        // What was read before the error stays, so a caller that catches the exception finds the
        // tables partly filled.
        Assert.Equal("a", tables.GetMarketPrebpath(1));
        Assert.Empty(tables.markeLevels);
    }

    private static XMLNode Node(string attributes) => new XmlTable($"<a><b {attributes}/></a>", "table.xml").Records("a>0>b")[0];

    private static TextAsset File(string text) => new(Encoding.UTF8.GetBytes(text));
}
