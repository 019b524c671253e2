namespace Shopvane;

/// <summary>Heroes of the farm, who have not moved in yet.</summary>
public class HeroManager : Component;
