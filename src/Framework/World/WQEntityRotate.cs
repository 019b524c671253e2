namespace Shopvane;

/// <summary>Marks what is turned a little, so that equal things in a row don't all look the same.</summary>
public class WQEntityRotate : Component;
