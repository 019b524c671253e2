namespace Shopvane;

/// <summary>Nobody sees sparks from far away: there are none while the camera stands high.</summary>
public sealed class ParticleCulling : Component
{
    private const double Pause = 1.0;

    public ParticleSystem[] _particleSystems = [];

    /// <summary>How much lower than at its highest the camera has to stand.</summary>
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
