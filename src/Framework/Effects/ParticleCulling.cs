namespace Shopvane;

/// <summary>Stops particle effects while the camera is so high that nobody would see them.</summary>
public sealed class ParticleCulling : Component
{
    private const double Pause = 1.0;

    public ParticleSystem[] _particleSystems = [];

    /// <summary>How far the camera has to be below its greatest distance for the effects to play.</summary>
    public float below = 100f;

    private bool visible = true;
    private double nextUpdate;

    public override void Update()
    {
        if (Clock.Time < nextUpdate || WQRtsCameraController.Instance is not { } camera)
            return;
        nextUpdate = Clock.Time + Pause;
        var isNear = camera.GetPerspectiveDistance() < camera.maxPerspectiveDistance - below;
        if (isNear == visible)
            return;
        visible = isNear;
        foreach (var particles in _particleSystems)
            if (visible)
                particles.Play();
            else
                particles.Stop();
    }
}
