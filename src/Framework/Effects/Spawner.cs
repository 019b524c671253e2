namespace Shopvane;

/// <summary>Lets a few things appear, one after the other, and vanish again. Then it has done its work.</summary>
public sealed class Spawner : Component
{
    public SceneObject ObjectSpawn;

    /// <summary>Seconds from one to the next, and how long each is there.</summary>
    public float SpawnRate = 1f, LifeTimeObject = 1f;

    /// <summary>How many there are in all.</summary>
    public int LimitObject = 3;

    /// <summary>They appear in a box: half its size, and its middle.</summary>
    public Vector3 PositionRandomSize, PositionOffset;

    public override void Start() => StartRoutine(Spawn());

    private IEnumerator Spawn()
    {
        for (var objcount = 0; objcount < LimitObject; objcount++)
        {
            yield return Wait.Seconds(SpawnRate);
            var made = Instantiate(ObjectSpawn, Owner);
            made.LocalPosition = PositionOffset + PositionRandomSize * new Vector3(Rng.Range(-1f, 1f), Rng.Range(-1f, 1f), Rng.Range(-1f, 1f));
            Destroy(made, LifeTimeObject);
        }
    }
}
