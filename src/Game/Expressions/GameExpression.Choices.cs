namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterChoices()
    {
        Register("if", ["test", "resultIfTrue", "resultIfFalse"], args => ExpressionValue.ToBool(args[0]) ? args[1] : args[2]);
        ProtoExpression.RegisterFunction("lookup", "index, value0, value1, ...", Lookup);
        ProtoExpression.RegisterFunction("nearestfloor", "input, floor0, floor1, ...", NearestFloor);
        ProtoExpression.RegisterFunction("concat", "string1, string2, ...", Concat);
    }

    private static object? Lookup(object?[] args)
    {
        if (args.Length < 3)
            throw new ArgumentException("lookup takes 3 or more arguments: index, value[0], value[1], ..., value[n]");
        return args[1 + Math.Clamp((int)args[0]!, 0, args.Length - 2)];
    }

    /// <summary>The largest floor that is not above the input, or the smallest if all are.</summary>
    private static object NearestFloor(object?[] args)
    {
        if (args.Length < 3)
            throw new ArgumentException("nearestfloor takes 3 or more arguments: input, floor0, floor1, ...");
        var input = args[0] is float number ? (int)number : (int)args[0]!;
        var floors = args.Skip(1).Select(floor => (int)floor!).ToList();
        return floors.Where(floor => floor <= input).DefaultIfEmpty(floors.Min()).Max();
    }

    private static object Concat(object?[] args)
    {
        if (args.Length < 2)
            throw new ArgumentException(
                "You must pass at least two values to concat, but they can be any type (and will be converted to strings automatically).");
        return string.Concat(args.Select(ExpressionValue.ToText));
    }
}
