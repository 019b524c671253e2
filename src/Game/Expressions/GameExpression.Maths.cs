namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterMaths()
    {
        Register("min", ["a", "b"], args => Extreme("min", args, Math.Min, Math.Min));
        Register("max", ["a", "b"], args => Extreme("max", args, Math.Max, Math.Max));
        Register("abs", ["input"], args => MathF.Abs((float)args[0]!));
        Register("floor", ["input"], args => MathF.Floor((float)args[0]!));
        Register("ceil", ["input"], args => MathF.Ceiling((float)args[0]!));
        Register("pow", ["f", "p"], args => MathF.Pow((float)args[0]!, (float)args[1]!));
        Register("exp", ["power"], args => MathF.Exp((float)args[0]!));
        Register("log", ["f", "p"], args => (float)Math.Log((float)args[0]!, (float)args[1]!));
        Register("log10", ["f"], args => MathF.Log10((float)args[0]!));
        Register("round", ["value", "digits"], args => (float)Math.Round((float)args[0]!, Math.Clamp((int)(float)args[1]!, 0, 15)));
        Register("roundup", ["number", "digits"], args => RoundUp((float)args[0]!, (int)(float)args[1]!));
        Register("progressFromBool", ["boolean"], args => (bool)args[0]! ? 100f : 0f);
        Register("progressFromFloat", ["float", "target"], args => Progress(ExpressionValue.ToFloat(args[0]), ExpressionValue.ToFloat(args[1])));
    }

    private static object Extreme(string name, object?[] args, Func<int, int, int> whole, Func<float, float, float> broken)
    {
        if (args is [int a, int b])
            return whole(a, b);
        if (args[0] is int or float && args[1] is int or float)
            return broken(ExpressionValue.ToFloat(args[0]), ExpressionValue.ToFloat(args[1]));
        throw new ArgumentException($"{name} only works with int or float arguments.");
    }

    /// <summary>Rounds halves up, also below 0.</summary>
    private static float RoundUp(float number, int digits)
    {
        var power = Math.Pow(10, digits);
        return (float)(Math.Floor(number * power + 0.5) / power);
    }

    /// <summary>The progress in percent. Only a target that is reached gives 100.</summary>
    private static float Progress(float value, float target) =>
        target < value + 0.001f ? 100f : Math.Clamp(value / target * 100f, 0f, 99.9f);
}
