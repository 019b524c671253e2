namespace Shopvane;

/// <summary>Puts somebody who works at the building beside it, if the building's record names anybody.</summary>
public class BuildingSpawnBehavior : Component
{
    /// <summary>Where the worker stands, from the building's middle.</summary>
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
