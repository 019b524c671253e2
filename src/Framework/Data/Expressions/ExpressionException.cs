namespace Shopvane;

/// <summary>An expression of the design data that cannot be evaluated.</summary>
public sealed class ExpressionException(string message) : Exception(message);
