namespace Shopvane.MarketTests;

public sealed class RubbishTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static List<MarketRubbish> Litter => SuperMarket.Instance!.marketRubbishPool;

    [Fact]
    public void TappingLitterSweepsItUpAndCountsItOnce()
    {
        game.WaitFor(() => Litter.Count > 0, "Nobody drops anything", 120f);
        var goal = MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.Litter)!;
        var (before, piece) = (goal.missonCompleteNum, Litter[0]);
        piece.OnClick();
        piece.OnClick();
        Assert.True(piece.sweep);
        Assert.Contains(piece, Litter);
        Assert.Single(SceneObject.FindAll<RubbishToolCtrl>());
        game.Run(1.5f);
        Assert.DoesNotContain(piece, Litter);
        Assert.Empty(SceneObject.FindAll<RubbishToolCtrl>());
        Assert.Equal(before + 1, goal.missonCompleteNum);
    }

    [Fact]
    public void LitterNeverExceedsTheMarketsLimit()
    {
        game.Run(200f);
        Assert.Equal(MarketConst.arrRubbishNum[0], Litter.Count);
        Assert.Equal(Litter.Count, Litter.Select(static piece => piece.Owner.Parent).Distinct().Count());
    }

    [Fact]
    public void LitterHidesEnergyOnlyWhenTheMarketCanTakeSome()
    {
        SuperMarketMgr.AddEnergy(-MarketConst.burstNeedEnergy, excuteCallback: true);
        var finds = new HashSet<string>();
        for (var i = 0; i < 500; i++)
            finds.Add(MarketExtraRewardsManager.Instance!.GetExtraReward()!.itemKey);
        Assert.Equal(["coin", "market_energy", "market_prise"], finds.Order());
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, excuteCallback: true);
        for (var i = 0; i < 500; i++)
            Assert.NotEqual("market_energy", MarketExtraRewardsManager.Instance!.GetExtraReward()!.itemKey);
    }

    [Fact]
    public void LargeFindsHaveASeparator()
    {
        FloatingReward.CreateFloatingRewardByItem(default, "coin", 1000, 0, "");
        Assert.Contains("+1,000", SceneObject.FindAll<FloatingReward>().Select(static label => label.CountText.Text));
    }
}
