using System.Diagnostics.CodeAnalysis;

namespace Shopvane;

/// <summary>
/// Evaluates rules of the design data for the game. A condition that fails counts as not met, and a number
/// keeps its default: a mistake in downloaded data must not stop the window that asked.
/// </summary>
public static class ProtoExpressionExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this ProtoExpression? expr) => expr?.rpnStream is not { Length: > 0 };

    public static bool EvaluateOrDefault(this ProtoExpression? expr, bool defaultIfEmpty) =>
        Evaluate(expr, ExpressionValue.ToBool, defaultIfEmpty, false);

    public static int EvaluateOrDefault(this ProtoExpression? expr, int defaultIfEmpty) =>
        Evaluate(expr, ExpressionValue.ToInt, defaultIfEmpty, defaultIfEmpty);

    public static long EvaluateOrDefault(this ProtoExpression? expr, long defaultIfEmpty) =>
        Evaluate(expr, ExpressionValue.ToLong, defaultIfEmpty, defaultIfEmpty);

    public static float EvaluateOrDefault(this ProtoExpression? expr, float defaultIfEmpty) =>
        Evaluate(expr, ExpressionValue.ToFloat, defaultIfEmpty, defaultIfEmpty);

    public static double EvaluateOrDefault(this ProtoExpression? expr, double defaultIfEmpty) =>
        Evaluate(expr, ExpressionValue.ToDouble, defaultIfEmpty, defaultIfEmpty);

    public static string? EvaluateOrDefault(this ProtoExpression? expr, string? defaultIfEmpty) =>
        Evaluate(expr, ExpressionValue.ToText, defaultIfEmpty, defaultIfEmpty);

    private static T Evaluate<T>(ProtoExpression? expr, Func<object?, T> convert, T defaultIfEmpty, T resultOfFailure)
    {
        if (expr.IsNullOrEmpty())
            return defaultIfEmpty;
        try
        {
            return convert(expr.RPNEvaluate());
        }
        catch (Exception e)
        {
            // Some rules are evaluated all the time, so only their first failure is logged.
            if (!expr.IsKnownToFail)
                Log.Error($"The rule '{expr}' fails: {e.Message}");
            expr.IsKnownToFail = true;
            return resultOfFailure;
        }
    }
}
