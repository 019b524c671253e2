namespace Shopvane;

/// <summary>
/// A rule of the design data, kept as tokens in reverse Polish order: <c>a, b, 2, f, ()</c> calls f(a, b).
/// Both sides of every operator are always evaluated.
/// </summary>
public sealed class ProtoExpression
{
    private const int MaxDepth = 64;

    private static readonly PerRun<Dictionary<string, ProtoExpressionFunction>> Functions = new(() => []);

    private static int depth;
    private static bool knowsFunctions;

    [ProtoMember(1)] public string[]? rpnStream { get; set; }

    internal bool IsKnownToFail { get; set; }

    public static Dictionary<string, ProtoExpressionFunction> FunctionTable
    {
        get
        {
            if (!knowsFunctions)
            {
                knowsFunctions = true;
                ProtoExpressionMethodTableSetup.RunAll();
            }
            return Functions.Value;
        }
    }

    /// <param name="argumentsHint">Tells readers of the code which arguments it takes; not used otherwise.</param>
    public static void RegisterFunction(string functionName, string argumentsHint, ProtoExpressionFunction func) =>
        FunctionTable[functionName] = func;

    /// <summary>Throws when a function was given the wrong number of arguments.</summary>
    public static void CheckArgCount(string functionName, object?[] args, params string[] argNames)
    {
        if (args.Length == argNames.Length)
            return;
        throw new ArgumentException(argNames.Length switch
        {
            0 => $"{functionName} takes 0 arguments.",
            1 => $"{functionName} takes 1 argument: {argNames[0]}.",
            _ => $"{functionName} takes {argNames.Length} arguments: {string.Join(", ", argNames)}.",
        });
    }

    /// <summary>The value that the tokens leave on top of the stack; true when there are no tokens.</summary>
    public object? RPNEvaluate()
    {
        if (rpnStream is not { Length: > 0 })
            return true;
        // Functions may evaluate other expressions, and data can make those call each other without end.
        if (depth >= MaxDepth)
            throw new ExpressionException("The expressions call each other without end");
        depth++;
        try
        {
            var stack = new ExpressionStack();
            foreach (var token in rpnStream)
                stack.Apply(token);
            return stack.Pop();
        }
        finally
        {
            depth--;
        }
    }

    public override string ToString() => rpnStream == null ? "" : string.Join(" ", rpnStream);
}
