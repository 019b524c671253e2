namespace Shopvane;

/// <summary>Lets mist puff up along the edge of the gloom whenever that changes. The longer the edge, the more mist.</summary>
public class GloomEdgeEffectParticleController : Component
{
    public ParticleSystem? PuffParticleSystem;
    public GloomEdgeEffectMeshController? MeshController;
    public float EmissionPerEdge = 0.3f;

    public override void Start() => WQGameNotifications.GloomEdgeEffect += GloomEdgeEffectCallback;

    public override void OnDestroy() => WQGameNotifications.GloomEdgeEffect -= GloomEdgeEffectCallback;

    public void GloomEdgeEffectCallback(GloomEdgeEffectMeshController sender, int edgeCount)
    {
        if (sender != MeshController || PuffParticleSystem == null)
            return;
        PuffParticleSystem.rate = edgeCount * EmissionPerEdge;
        PuffParticleSystem.Play();
    }
}
