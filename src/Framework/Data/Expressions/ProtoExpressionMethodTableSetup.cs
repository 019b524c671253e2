namespace Shopvane;

/// <summary>
/// Stands on a method that registers functions for expressions. The content build calls all of them, so that it knows
/// every function that the game will know.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ProtoExpressionMethodTableSetup : Attribute;
