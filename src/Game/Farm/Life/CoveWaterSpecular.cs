namespace Shopvane;

/// <summary>Sparks on the water that is looked at: they go along with the camera, and stay away from the shore.</summary>
public sealed class CoveWaterSpecular : Component
{
    public float yOffset;

    /// <summary>In the world: the water lies to the right of the one and nearer than the other.</summary>
    public float xTrigger, zTrigger;

    private Vector3? startingCamPos;
    private Vector3 initialSparklePos;

    public override void Start() => initialSparklePos = Owner.Position;

    public override void Update()
    {
        if (WQRtsCameraController.Instance is not { } camera)
            return;
        startingCamPos ??= camera.Owner.Position;
        Owner.Position = (camera.Owner.Position - startingCamPos.Value + initialSparklePos) with { Y = yOffset };
        // Unborn ones are not seen yet.
        foreach (ref var spark in Get<ParticleSystem>()!.Particles)
            if (spark.Position.X < xTrigger || spark.Position.Z > zTrigger)
                spark.Age = spark.Life;
    }
}
