namespace Shopvane;

/// <summary>The counters of the family panel.</summary>
public class JZHud : WQHud;
