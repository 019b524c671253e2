/*
 * Checks in a running game that the worker found under an active windmill stands, in local
 * coordinates, exactly at the mill's spawn point.
 */
namespace Shopvane.FarmTests;

public sealed class WorkerTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void WorkshopWorkerStandsBesideTheBuilding()
    {
        started.Play.Run(1f);
        var mill = SceneObject.FindAllActive("Windmill_01").First(static o => o.Get<BuildingSpawnBehavior>() != null);
        var miller = mill.Find("miller(Clone)");
        Assert.Equal(mill.Get<BuildingSpawnBehavior>()!.SpawnPoint, miller!.LocalPosition);
    }
}
