namespace Shopvane.Tests;

public sealed class SmallToolTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Theory]
    [InlineData(6, "六")]
    [InlineData(30, "三十")]
    [InlineData(68, "六十八")]
    [InlineData(328, "328")]
    public void PricesAreReadOutInChinese(int price, string words)
    {
        _ = started;
        Assert.Equal(words, IAPManager_New.GetChineseNumber(price));
    }

    [Fact]
    public void DotsAreHandedOutAgain()
    {
        var pool = new PoolObject(static dot => dot.Active = false, static dot => dot.Active = true);
        var (first, second) = (pool.New(), pool.New());
        pool.ResetAll();
        Assert.False(second.Active);
        Assert.True(pool.New() == first && first.Active);
    }
}
