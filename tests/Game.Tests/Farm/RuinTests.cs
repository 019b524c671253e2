namespace Shopvane.Tests;

/// <summary>Old walls on land that is still to be opened.</summary>
public sealed class RuinTests : IDisposable
{
    private const string Temple = "Old_Temple_01", Site = "Construction_Old_Temple_01";

    private readonly StartedGame started = new(isFarmNew: true);

    private static MultiStageBuilding Building => WQEntitiesManager.GetWorldEntitiesByProtoId(Temple).Single().Get<MultiStageBuilding>()!;

    public void Dispose() => started.Dispose();

    [Fact]
    public void ARuinWaitsForItsLandAndIsMadeWholeByTheWandOnce()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 5);
        game.GoToTheFarm();
        UseWand();
        Assert.False(Building.Complete);

        LandExpansionManager.Instance!.CompleteExpansionwithoutcheckCanExpand("1,1");
        game.Run(8f);
        game.SaveAndRestart();
        game.GoToTheFarm();
        Assert.False(Building.Complete);
        var gems = InventoryHelper.CountOf("key");
        UseWand();
        game.Run(6f);
        Assert.Equal((true, gems + 3), (Building.Complete, InventoryHelper.CountOf("key")));

        game.SaveAndRestart();
        game.GoToTheFarm();
        Assert.True(Building.Complete);
        Assert.Null(game.Find(Site));

        void UseWand()
        {
            game.Run(2f);
            game.Find(Site)!.Get<SwipeConstructionStage>()!.OnInteract("FairyQueenWand_01");
        }
    }
}
