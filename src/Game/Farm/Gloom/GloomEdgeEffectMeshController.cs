namespace Shopvane;

/// <summary>Stands for the mesh along the edge of the gloom. It does nothing, as today's mist is drawn without one.</summary>
public class GloomEdgeEffectMeshController : Component;
