namespace Shopvane;

/// <summary>Makes a few objects appear, one after the other, and vanish again.</summary>
public sealed class Spawner : Component
{
    public SceneObject ObjectSpawn;

    /// <summary>Seconds from one object to the next, and how long each one stays.</summary>
    public float SpawnRate = 1f, LifeTimeObject = 1f;

    /// <summary>The number of objects in all.</summary>
    public int LimitObject = 3;

    /// <summary>Half the size and the middle of the box in which the objects appear.</summary>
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
