using System.Numerics;

namespace Shopvane.Tests;

/// <summary>A walk over the farm in the started game, with one finger and the wheel.</summary>
public sealed class FarmTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static WQRtsCameraController Eye => WQRtsCameraController.Instance!;

    [Fact]
    public void RulesOfTheDataSeeWhatStandsOnTheFarm()
    {
        InventoryHelper.SetFlag("one oven more", 2);
        InventoryHelper.SetFlag("no oven more", 1);

        Assert.Equal(true, Evaluate("'Pastry_Oven_01", "1", "isConstructionComplete", "()"));
        Assert.Equal(false, Evaluate("'Nobody_Built_This", "1", "isConstructionComplete", "()"));
        Assert.Equal(true, Evaluate("'one oven more", "'Pastry_Oven_01", "2", "canPurchaseFGWP", "()"));
        Assert.Equal(false, Evaluate("'no oven more", "'Pastry_Oven_01", "2", "canPurchaseFGWP", "()"));

        static object? Evaluate(params string[] tokens) => new ProtoExpression { rpnStream = tokens }.RPNEvaluate();
    }

    [Fact]
    public void ThePlayerLooksAroundTouchesThingsAndGoesBackToTheMarket()
    {
        var heard = new List<string>();
        TapReactionSound.OnPlaySound += heard.Add;
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(2f);

        // The land follows the finger, and goes on a little when it is lifted.
        var before = Eye.Owner.Position.X;
        game.Drag("Pastry_Oven_01", new Vector2(-150f, 0f));
        var lifted = Eye.Owner.Position.X;
        game.Run(1f);
        Assert.True(before < lifted && lifted < Eye.Owner.Position.X);

        var distance = Eye.GetPerspectiveDistance();
        game.Wheel("Dairy_01", 1f);
        game.Run(1f);
        Assert.True(Eye.GetPerspectiveDistance() < distance - 20f);

        var dairy = game.WaitFor("Dairy_01");
        var size = dairy.LocalScale;
        game.Tap("Dairy_01");
        game.Run(0.1f);
        Assert.NotEqual(size, dairy.LocalScale);
        Assert.Equal(["sndTap"], heard);
        game.Run(1f);
        Assert.Equal(size, dairy.LocalScale);

        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        Assert.Empty(game.TakeErrors());
    }
}
