namespace Shopvane;

/// <summary>Special quest events, which do not run yet.</summary>
public class WQSpecialEventManager : Component;
