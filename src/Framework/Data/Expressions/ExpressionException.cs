namespace Shopvane;

/// <summary>Thrown when an expression of the design data can't be evaluated.</summary>
public sealed class ExpressionException(string message) : Exception(message);
