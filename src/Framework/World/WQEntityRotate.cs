namespace Shopvane;

/// <summary>Marks parts that are turned a little, so that equal objects in a row don't all look the same.</summary>
public class WQEntityRotate : Component;
