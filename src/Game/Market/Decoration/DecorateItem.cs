namespace Shopvane;

/// <summary>A placed decoration of the supermarket. Decorating is not open yet.</summary>
public class DecorateItem : Component;
