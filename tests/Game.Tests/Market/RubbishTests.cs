/*
 * Checks litter on the market floor: how it is swept, how much may lie there, where it may lie and
 * what it hides. Most tests work on the pool of the running market, which the Litter property
 * looks up, while the check of places loads the halls from the assets without entering them.
 * Pieces appear and vanish with game time, so tests run the game before they look at the pool
 * again.
 */
using System.Numerics;

namespace Shopvane.MarketTests;

public sealed class RubbishTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Looks up the current market on each use and returns its own list, so a loop that sweeps
    /// while it iterates needs a copy.
    /// </summary>
    private static List<MarketRubbish> Litter => SuperMarket.Instance!.marketRubbishPool;

    [Fact]
    public void TappingLitterSweepsItUpAndCountsItOnce()
    {
        game.WaitFor(() => Litter.Count > 0, "Nobody drops anything", 120f);
        var goal = MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.Litter)!;
        var (before, piece) = (goal.missonCompleteNum, Litter[0]);
        piece.OnClick();
        // The second tap falls into the sweep that the first one began. It must neither bring
        // another broom nor count for the goal.
        piece.OnClick();
        Assert.True(piece.sweep);
        // A piece stays in the pool while it is being swept and leaves it when the sweep is over,
        // here within 1.5 seconds.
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
        // As many different parents as pieces means that no two of them lie in the same place.
        Assert.Equal(Litter.Count, Litter.Select(static piece => piece.Owner.Parent).Distinct().Count());
    }

    [Fact]
    public void APlayerWhoLooksForLitterOnACleanFloorFindsSome()
    {
        game.WaitFor(
            static () =>
            {
                // Sweeping can change the pool, so the loop runs over a copy. Repeating it at each
                // check keeps the floor clean until a null delay says that litter can fall.
                Litter.ToList().ForEach(static piece => piece.SweepByRobot());
                return MarketWay.ToLitter.Delay is null;
            },
            "Nothing can fall", 300f);
        MarketWay.ToLitter.Show();
        // Asking for the way has to drop exactly one piece on the clean floor. After it is swept,
        // a delay must apply again.
        Assert.Single(Litter).SweepByRobot();
        Assert.NotNull(MarketWay.ToLitter.Delay);
    }

    [Fact]
    public void InNoHallDoesAnythingStandBeforeTheLitter()
    {
        // The player's own decorations stand along the front wall.
        var tallest = MarketConfManager.instance!.GetDecorations(DecorateType.Baijian).Max(static conf => XMLNode.ToInt(conf.localScale!.Split(',')[1]));
        // The upper edge of the tallest decoration at the front wall. Litter whose middle lies
        // lower could be covered by something the player puts there.
        var front = MarketDecorationSetting.Instance!.PlaceOf((int)DecorateType.Baijian, 0).LocalPosition.Y + tallest;
        var hidden = new List<string>();
        for (var level = 1; level <= 10; level++)
        {
            var hall = Assets.Load<SceneObject>("supermarket/Market_LV_" + level)!;
            var ground = hall.GetInChildren<MarketPathMgr>(includeInactive: true)!.Owner;
            var things = hall.GetAllInChildren<Prop>(includeInactive: true).FindAll(static thing => thing.GetInParents<Stands>() != null);
            foreach (var litter in hall.GetAllInChildren<MarketRubbishContainer>(includeInactive: true).Select(static place => place.Owner))
            {
                // Litter and things are compared in the coordinates of the ground, as they have
                // different parents. The 8 units lift the point from the litter's position to its
                // middle.
                var middle = ground.ToLocal(litter.Position) + new Vector3(0f, 8f, 0f);
                if (middle.Y < front || things.Exists(thing => Hides(thing, ground.ToLocal(thing.Owner.Position), middle)))
                    hidden.Add($"{litter.Name} of level {level}");
            }
        }
        Assert.Empty(hidden);

        // A thing hides a place if it stands lower, and so further in front, and its picture
        // covers the point. With its foot at (100, 50), a size of 40 by 60 and a foot height of
        // 10, the picture spans 80 to 120 across and 40 to 100 up: a place at (110, 70) is hidden,
        // one at (110, 45) is not.
        static bool Hides(Prop thing, Vector3 foot, Vector3 place) =>
            foot.Y < place.Y && new Rect(foot.X - thing.Size.X / 2f, foot.Y - thing.foot, thing.Size.X, thing.Size.Y).Contains(new Vector2(place.X, place.Y));
    }

    [Fact]
    public void LitterHidesEnergyOnlyWhenTheMarketCanTakeSome()
    {
        // Takes a whole filling out of the bar, so there is room for energy and it can be among
        // the finds.
        SuperMarketMgr.AddEnergy(-MarketConst.burstNeedEnergy, excuteCallback: true);
        var finds = new HashSet<string>();
        // The finds are drawn at random, so 500 draws make it very unlikely that one of the three
        // kinds is missed.
        for (var i = 0; i < 500; i++)
            finds.Add(MarketExtraRewardsManager.Instance!.GetExtraReward()!.itemKey);
        Assert.Equal(["coin", "market_energy", "market_prise"], finds.Order());
        // Now the bar is full, and one draw of energy among the next 500 is enough to fail.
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
