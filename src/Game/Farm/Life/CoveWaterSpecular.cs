namespace Shopvane;

/// <summary>Lets sparks on the water follow the camera, and keeps them away from the shore.</summary>
public sealed class CoveWaterSpecular : Component
{
    public float yOffset;

    /// <summary>The shore in world coordinates: the water lies at a larger x and a smaller z.</summary>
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
        // Sparks on land end at once, so that nobody sees them.
        foreach (ref var spark in Get<ParticleSystem>()!.Particles)
            if (spark.Position.X < xTrigger || spark.Position.Z > zTrigger)
                spark.Age = spark.Life;
    }
}
