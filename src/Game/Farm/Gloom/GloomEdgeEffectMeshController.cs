namespace Shopvane;

/// <summary>The mesh along the edge of the gloom. Today's mist is drawn without one.</summary>
public class GloomEdgeEffectMeshController : Component;
