namespace Shopvane;

/// <summary>The mesh along the edge of the gloom. The gloom is not there yet.</summary>
public class GloomEdgeEffectMeshController : Component;
