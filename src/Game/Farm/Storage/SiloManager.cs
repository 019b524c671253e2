namespace Shopvane;

/// <summary>The silo's capacity. The silo is not built yet.</summary>
public class SiloManager : Component;
