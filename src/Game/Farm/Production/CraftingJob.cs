namespace Shopvane;

/// <summary>One job of a workshop. Workshops are not open yet.</summary>
public class CraftingJob;
