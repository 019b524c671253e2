/*
 * Checks the land around the farm: how plots are named and bought, what a purchase costs and
 * clears, and how light, arrow and mist are drawn over them. The rules are tested by calling
 * LandExpansionManager directly, the light through the small Cloth subclass, and the rest on the
 * running farm. Land, coins and level stay with the shared game, so tests that change a plot's
 * price or level put the old values back, and some pick any plot that can still be bought instead
 * of naming one.
 */
using System.Numerics;

namespace Shopvane.FarmTests;

/// <summary>Buying land around the farm for coins and gems.</summary>
public sealed class LandTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static LandExpansionManager Land => LandExpansionManager.Instance!;

    /// <summary>
    /// Coordinates may be negative, and a part that is no number is read as 0 without losing the
    /// other part.
    /// </summary>
    [Theory]
    [InlineData("-2,3", -2, 3)]
    [InlineData("3,x", 3, 0)]
    public void APlotsKeyIsReadAsItsCoordinates(string key, int x, int y) => Assert.Equal((x, y), LandExpansionManager.DecodeKey(key));

    [Fact]
    public void AnObjectOnAPlotBorderCoversBothPlots()
    {
        var (left, right) = (Land.GetLandExpansion("0,1")!.position, Land.GetLandExpansion("1,1")!.position);
        Assert.Equal(["0,1"], LandExpansionManager.CoveredLandExpansions(left, 1, 1));
        // Halfway between the two plots, an object two cells wide reaches into both, and the left
        // one is listed first.
        Assert.Equal(["0,1", "1,1"], LandExpansionManager.CoveredLandExpansions((left + right) / 2f, 2, 1));
    }

    [Fact]
    public void TheLightOnAPlotFadesTowardsItsNeighbours()
    {
        var cloth = new SceneObject("Light").Add<Cloth>();
        cloth.CreateMesh(0, 0, 12, 12, 4, 45f);
        // The mesh has 194 triangles, each with three entries in the index list.
        Assert.Equal((116, 194 * 3), (cloth._mesh.vertices.Length, cloth._mesh.triangles.Length));
        cloth.Paint("1,1", 200);
        cloth.Paint("1,2", 100);
        cloth.Paint("9,9", 255);
        // Each plot has four vertices of its own. A vertex where four plots meet has their average.
        Assert.Equal((4, 4), (Count(200), Count(100)));
        // Unpainted plots count as 0. Two corners touch only the first plot, 200 / 4 = 50; two
        // touch both, 300 / 4 = 75; two touch only the second, 100 / 4 = 25.
        Assert.Equal((2, 2, 2), (Count(50), Count(75), Count(25)));

        // Colours are fractions, so they are brought back to 0 to 255 and rounded before they are
        // compared.
        int Count(int strength) => cloth._mesh.colors.Count(color => (int)MathF.Round(color.A * 255f) == strength);
    }

    [Fact]
    public void OnlyAdjacentLandCanBeBoughtAndItIsPaidOnceAndKept()
    {
        var (near, far) = (Land.GetLandExpansion("0,1")!, Land.GetLandExpansion("0,2")!);
        // Land that is not owned counts as obstructed, which keeps things from being placed there.
        Assert.True(WQObstructionManager.Instance!.IsAreaObstructed(near.position, 2, 2));
        Assert.False(Land.IsExpansionPossible(far));
        // The player's level is too low, and there are too few coins.
        Land.CompleteExpansion(near.id);
        Assert.False(Land.IsPurchased(near.id));

        // Lifts the level and sets the coins to 500, so that from here on only the position of a
        // plot can stand in the way.
        LocalServices.JourneySteps.All["level"]("13");
        LocalServices.JourneySteps.All["have"]("coin 500");
        // Tried while the nearer plot is still wild. The check below shows that the farther one
        // was not sold.
        Land.CompleteExpansion(far.id);
        var told = new List<bool>();
        Land.OnTapWorld(near);
        // The first tap stands for the map leading here, the second for the player's own tap on the sign.
        Land.OnTapWorld(near);
        GloomVacuumController.Instance!.EndInteractionCallback = told.Add;
        Land.CompleteExpansion(near.id);
        // The repeated purchase must neither call back again nor take the price twice: one true is
        // noted, and 500 less a single price is left.
        Land.CompleteExpansion(near.id);
        Assert.Equal([true], told);
        Assert.Equal((true, false, 500 - near.unlockCoins), (Land.IsPurchased(near.id), Land.IsPurchased(far.id), InventoryHelper.CountOf("coin")));
        // Owning the nearer plot makes the farther one adjacent, and so possible.
        Assert.True(Land.IsExpansionPossible(far));
        game.Run(1f);
        Assert.Null(game.Find("NewLand(Clone)"));
        Assert.False(WQObstructionManager.Instance.IsAreaObstructed(near.position, 2, 2));

        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
        Assert.True(Land.IsPurchased(near.id));
        // The plot is fetched again by its id, because the restarted game has to clear the ground
        // from what was saved.
        Assert.False(WQObstructionManager.Instance!.IsAreaObstructed(Land.GetLandExpansion(near.id)!.position, 2, 2));
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void LandIsOfferedForGemsOnlyFromItsMinimumLevelOn()
    {
        var plot = Land.GetWildLand().First(Land.IsExpansionPossible);
        // Remembered for the last line, as the plot belongs to the shared game.
        var (now, least) = (plot.unlockLevel, plot.minUnlockLevelBuyThrough);
        (plot.unlockLevel, plot.minUnlockLevelBuyThrough) = (90, WQLevelManager.CurLevel + 1);
        // The player is one level short, so no window opens, yet the tap still counts as handled.
        Assert.True(Land.OnTapWorld(plot));
        Assert.Null(game.Find("NewLand(Clone)"));
        // Now equal to the player's level, which is enough: the minimum itself is included.
        plot.minUnlockLevelBuyThrough--;
        Land.OnTapWorld(plot);
        game.WaitFor("NewLand(Clone)");
        game.Tap("NewLand(Clone)/Close");
        (plot.unlockLevel, plot.minUnlockLevelBuyThrough) = (now, least);
    }

    [Fact]
    public void TheWindowOfALandDoesNotComeAlongToTheMarket()
    {
        var plot = Land.GetWildLand().First(Land.IsExpansionPossible);
        var level = plot.unlockLevel;
        // A level of 1 is reached by any player, so the offer opens however far the game has come.
        plot.unlockLevel = 1;
        game.GoToTheFarm();
        Land.OnTapWorld(plot);
        game.WaitFor("NewLand(Clone)");
        game.Run(1f);
        // Leaves with the window still open, which is the case in question.
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        Assert.Null(game.Find("NewLand(Clone)"));
        plot.unlockLevel = level;
    }

    [Fact]
    public void TheArrowOverLandForSaleRestsWhileSomethingIsMoved()
    {
        game.GoToTheFarm();
        var plot = Land.NextPlot!;
        var (level, price) = (plot.unlockLevel, plot.unlockCoins);
        (plot.unlockLevel, plot.unlockCoins) = (1, 0);
        // At a price of 0 this coin is not needed to pay; it changes the count of coins before the
        // arrow is awaited.
        InventoryHelper.Currency!.Add("coin", 1);
        game.WaitFor(PointsAtLand, "No arrow shows which land can be had");
        SceneObject.FindActive("Wheat_Crop_01")!.Get<HoldToEdit>()!.StartEdit();
        // The same change while a field is being moved must not bring the arrow back.
        InventoryHelper.Currency.Add("coin", 1);
        game.Run(0.1f);
        Assert.False(PointsAtLand());
        // Cancels the move, so the field stays where it was and the arrow may return without
        // another coin.
        EntityPlacementController.Instance!.PlacementDone(confirm: false);
        game.Run(0.1f);
        Assert.True(PointsAtLand());
        (plot.unlockLevel, plot.unlockCoins) = (level, price);

        static bool PointsAtLand() => SceneObject.FindAll<ForSaleSignPost>().Exists(static sign => sign.arrow.ActiveInHierarchy);
    }

    /// <summary>Even an ornament on the last cell before the mist can be seen.</summary>
    [Fact]
    public void TheMistHidesNothingAlongTheFarmsSides()
    {
        // An ornament is taken to be 25 units high, and the outer 18 units of a puff as too thin
        // to hide anything.
        const float Ornament = 25f, SoftRim = 18f;
        OnTheFarm.Go(static () => { });
        game.WaitFor(static () => SceneObject.FindFirst<LandMist>() != null, "There is no mist");
        game.Run(1f);
        var puffs = SceneObject.FindFirst<LandMist>()!.Owner.GetAllInChildren<Prop>();
        // Takes the outermost cells on both sides: 14 rows from -6.5 to 6.5 in two columns, 28
        // cells in all, given in tiles and multiplied by the tile size below.
        var cells = from column in new[] { -15.5f, 15.5f } from row in Enumerable.Range(-7, 14) select new Vector3(column, 0f, row + 0.5f);
        Assert.DoesNotContain(cells, cell => puffs.Exists(puff => Hides(puff, cell * WQObstructionManager.tileSize)));

        static bool Hides(Prop puff, Vector3 place)
        {
            // Dividing by the puff's scale brings the distance into the puff's own units, the same
            // as its size.
            var (way, half) = ((place - puff.Owner.Position) / puff.Owner.LocalScale.X, puff.Size / 2f - new Vector2(SoftRim));
            // The camera looks down at 45 degrees: what is further back stands higher in the picture.
            var height = way.Z * MathF.Sqrt(0.5f) + Ornament / puff.Owner.LocalScale.X;
            // Only what lies behind a puff can be hidden. The puff is treated as an ellipse
            // standing on the ground, with its middle at half its height; a length below 1 puts
            // the ornament's top inside it.
            return way.Z > 0f && new Vector2(way.X / half.X, (height - half.Y) / half.Y).Length() < 1f;
        }
    }

    private sealed class Cloth : LandExpansionEffect
    {
        /// <summary>
        /// Makes unpainted plots fully clear, so the averages at the corners come from the painted
        /// ones alone.
        /// </summary>
        public Cloth() => _clearColor = 0;

        public void Paint(string plot, byte strength)
        {
            // Painting is followed by the update at once, so the mesh can be read without running
            // a frame.
            PaintVerts(plot, strength);
            DoUpdate();
        }
    }
}
