namespace Shopvane;

/// <summary>The barn's capacity. The barn is not built yet.</summary>
public class VaultManager : Component;
