namespace Shopvane;

/// <summary>Whoever works at a building stands beside it, if the building's record names somebody.</summary>
public class BuildingSpawnBehavior : Component
{
    /// <summary>From the building's middle.</summary>
    public Vector3 SpawnPoint;

    public override void Start() => StartRoutine(Spawn());

    private IEnumerator Spawn()
    {
        // Nobody but the builders works on a building site.
        while (Get<MultiStageBuilding>().Alive() is { Complete: false })
            yield return null;
        if (WQProtoDatabase.GetDataByTypeAndId<IProtoSpawner>(Get<WQDataScript>()?.ProtoInstanceName)?.spawnName is { Length: > 0 } name
            && WQAssetManager.Load<SceneObject>(name) is { } worker)
            Instantiate(worker, Owner).LocalPosition = SpawnPoint;
    }
}
