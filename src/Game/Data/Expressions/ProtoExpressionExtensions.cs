using System.Diagnostics.CodeAnalysis;

namespace Shopvane;

public static class ProtoExpressionExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this ProtoExpression? expr) => expr?.rpnStream is not { Length: > 0 };

    public static bool EvaluateOrDefault(this ProtoExpression? expr, bool defaultIfEmpty) =>
        expr.IsNullOrEmpty() ? defaultIfEmpty : ExpressionValue.ToBool(expr.RPNEvaluate());

    public static int EvaluateOrDefault(this ProtoExpression? expr, int defaultIfEmpty) =>
        expr.IsNullOrEmpty() ? defaultIfEmpty : ExpressionValue.ToInt(expr.RPNEvaluate());

    public static long EvaluateOrDefault(this ProtoExpression? expr, long defaultIfEmpty) =>
        expr.IsNullOrEmpty() ? defaultIfEmpty : ExpressionValue.ToLong(expr.RPNEvaluate());

    public static float EvaluateOrDefault(this ProtoExpression? expr, float defaultIfEmpty) =>
        expr.IsNullOrEmpty() ? defaultIfEmpty : ExpressionValue.ToFloat(expr.RPNEvaluate());

    public static double EvaluateOrDefault(this ProtoExpression? expr, double defaultIfEmpty) =>
        expr.IsNullOrEmpty() ? defaultIfEmpty : ExpressionValue.ToDouble(expr.RPNEvaluate());

    public static string? EvaluateOrDefault(this ProtoExpression? expr, string? defaultIfEmpty) =>
        expr.IsNullOrEmpty() ? defaultIfEmpty : ExpressionValue.ToText(expr.RPNEvaluate());
}
