/*
 * The form of a function that expressions call: it gets its arguments in the order of the tokens,
 * and its result is pushed on the stack.
 */
namespace Shopvane;

public delegate object? ProtoExpressionFunction(object?[] args);
