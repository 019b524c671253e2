/*
 * Works out an expression in reverse Polish order, one token at a time. Apply looks the token up
 * among the operators and pushes it as a literal if it is none. An operator such as + pops its
 * operands, the right one first, and pushes its result, so the order of the tokens is the order of
 * the work. ProtoExpression.RPNEvaluate makes a new stack for each evaluation, applies the tokens
 * and takes the result with Pop. For numbers, Promote picks a common type and ExpressionValue
 * converts both operands to it; a missing value or an unfit operand ends in an
 * ExpressionException.
 */
using System.Collections.Frozen;
using System.Globalization;

namespace Shopvane;

/// <summary>Evaluates the tokens of an expression on a stack of values.</summary>
internal sealed class ExpressionStack
{
    /// <summary>
    /// The order comparisons pass the same test twice, for fractions and for whole numbers: as
    /// doubles, longs beyond 2^53 would lose digits and could seem equal.
    /// </summary>
    private static readonly FrozenDictionary<string, Action<ExpressionStack>> Operators = new Dictionary<string, Action<ExpressionStack>>
    {
        ["true"] = s => s.Push(true),
        ["false"] = s => s.Push(false),
        ["!"] = s => s.Not(),
        ["+"] = s => s.Calculate('+'),
        ["-"] = s => s.Calculate('-'),
        ["*"] = s => s.Calculate('*'),
        ["/"] = s => s.Calculate('/'),
        ["%"] = s => s.Calculate('%'),
        [">"] = s => s.Compare((a, b) => a > b, (a, b) => a > b),
        ["<"] = s => s.Compare((a, b) => a < b, (a, b) => a < b),
        [">="] = s => s.Compare((a, b) => a >= b, (a, b) => a >= b),
        ["<="] = s => s.Compare((a, b) => a <= b, (a, b) => a <= b),
        ["=="] = s => s.Equal(true),
        ["!="] = s => s.Equal(false),
        ["&&"] = s => s.Both("&&"),
        ["||"] = s => s.Both("||"),
        ["()"] = s => s.Call(),
    }.ToFrozenDictionary();

    private readonly Stack<object?> values = new();

    public void Apply(string token)
    {
        if (Operators.TryGetValue(token, out var apply))
            apply(this);
        else
            Push(Literal(token));
    }

    public object? Pop() =>
        values.TryPop(out var value) ? value : throw new ExpressionException("The expression lacks a value");

    private void Push(object? value) => values.Push(value);

    private static object Literal(string token)
    {
        // The leading quote marks a text that would otherwise be taken for a number or an
        // operator: '12 gives the text 12. A quote at the end would stay in the text.
        if (token.StartsWith('\''))
            return token[1..];
        // A token with a dot must be a number, so a text that contains a dot needs the leading
        // quote.
        if (token.Contains('.'))
        {
            if (!double.TryParse(token, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
                throw new ExpressionException($"'{token}' is not a number");
            // 0.5 becomes a float, but 1.0e39 would turn into infinity as a float and stays a
            // double.
            if (float.IsFinite((float)number))
                return (float)number;
            return number;
        }
        // This also catches -5, which stays a text. Arithmetic still takes it as a number, because
        // ExpressionValue parses texts.
        if (token.Length == 0 || !char.IsAsciiDigit(token[0]))
            return token;
        // 3000000000 is too large for an int and becomes a long; 12ab is neither and throws.
        if (int.TryParse(token, CultureInfo.InvariantCulture, out var whole))
            return whole;
        return long.TryParse(token, CultureInfo.InvariantCulture, out var large)
            ? large
            : throw new ExpressionException($"'{token}' is not a number");
    }

    private void Not()
    {
        var value = Pop();
        Push(value is bool truth ? !truth : throw new ExpressionException($"operator ! expects boolean operand, but got {TypeName(value)}"));
    }

    private void Both(string name)
    {
        var right = Pop();
        var left = Pop();
        if (left is not bool a || right is not bool b)
            throw new ExpressionException($"operator {name} expects boolean operands, but got {TypeName(left)} and {TypeName(right)}");
        Push(name == "&&" ? a && b : a || b);
    }

    /// <summary>
    /// Serves both == and !=: the outcome of the comparison must match wanted, so true and false
    /// give true for !=.
    /// </summary>
    private void Equal(bool wanted)
    {
        // Both operands are looked at without popping them, because Compare pops them itself.
        // ElementAt counts from the top, so 1 is the left operand. With fewer than two values,
        // Compare's Pop reports the lack.
        if (values.Count >= 2 && (values.Peek() is bool || values.ElementAt(1) is bool))
        {
            var right = Pop();
            var left = Pop();
            if (left is not bool a || right is not bool b)
                throw new ExpressionException($"A boolean cannot be compared with {TypeName(left is bool ? right : left)}");
            Push(a == b == wanted);
            return;
        }
        // Texts are compared as the whole numbers that they spell.
        Compare((a, b) => a == b == wanted, (a, b) => a == b == wanted);
    }

    /// <summary>
    /// With Rank.Float both sides are rounded to float before the test, so the whole number
    /// 16777217 equals 16777216.0.
    /// </summary>
    private void Compare(Func<double, double, bool> floats, Func<long, long, bool> integers)
    {
        var right = Pop();
        var left = Pop();
        Push(Promote(left, right) switch
        {
            Rank.Double => floats(ExpressionValue.ToDouble(left), ExpressionValue.ToDouble(right)),
            Rank.Float => floats(ExpressionValue.ToFloat(left), ExpressionValue.ToFloat(right)),
            Rank.Long => integers(ExpressionValue.ToLong(left), ExpressionValue.ToLong(right)),
            _ => integers(ExpressionValue.ToInt(left), ExpressionValue.ToInt(right)),
        });
    }

    /// <summary>
    /// The result has the type that Promote chose: 7 2 / gives the int 3, and 7 2.0 / gives the
    /// float 3.5.
    /// </summary>
    private void Calculate(char op)
    {
        var right = Pop();
        var left = Pop();
        switch (Promote(left, right))
        {
            case Rank.Double:
                Push(Calculate(op, ExpressionValue.ToDouble(left), ExpressionValue.ToDouble(right)));
                break;
            case Rank.Float:
                Push(Calculate(op, ExpressionValue.ToFloat(left), ExpressionValue.ToFloat(right)));
                break;
            case Rank.Long:
                Push(Calculate(op, ExpressionValue.ToLong(left), ExpressionValue.ToLong(right)));
                break;
            default:
                // The result wraps like 32-bit arithmetic, also for the one division that overflows.
                Push(unchecked((int)Calculate(op, (long)ExpressionValue.ToInt(left), ExpressionValue.ToInt(right))));
                break;
        }
    }

    private static double Calculate(char op, double a, double b) => op switch
    {
        '+' => a + b,
        '-' => a - b,
        '*' => a * b,
        '/' => a / b,
        _ => a % b,
    };

    private static float Calculate(char op, float a, float b) => op switch
    {
        '+' => a + b,
        '-' => a - b,
        '*' => a * b,
        '/' => a / b,
        _ => a % b,
    };

    private static long Calculate(char op, long a, long b)
    {
        // This check is for whole numbers; the overloads for fractions give infinity or NaN
        // instead.
        if (op is '/' or '%' && b == 0)
            throw new ExpressionException("Division by zero");
        // Dividing long.MinValue by -1 throws even in unchecked code, so -1 is handled apart: -a
        // wraps around, and the remainder is 0.
        return unchecked(op switch
        {
            '+' => a + b,
            '-' => a - b,
            '*' => a * b,
            '/' => b == -1 ? -a : a / b,
            _ => b == -1 ? 0 : a % b,
        });
    }

    /// <summary>
    /// For a, b, 2, f, () the name f lies on top, then the count 2, then b and a.
    /// </summary>
    private void Call()
    {
        var name = ExpressionValue.ToText(Pop()) ?? "";
        var count = ExpressionValue.ToInt(Pop());
        // The count comes from the data, so it is checked before it sizes the array and the
        // arguments are popped.
        if (count < 0 || count > values.Count)
            throw new ExpressionException($"'{name}' is called with {count} arguments, but there are {values.Count} values");
        var args = new object?[count];
        // The last argument lies on top, so filling from the end puts a in args[0] and b in
        // args[1].
        for (var i = count - 1; i >= 0; i--)
            args[i] = Pop();
        if (!ProtoExpression.FunctionTable.TryGetValue(name, out var function))
            throw new ExpressionException("Unknown function: " + name);
        Push(function(args));
    }

    /// <summary>
    /// Texts, booleans and null count as Int unless the other operand ranks higher. So the text 5
    /// and 3000000000 are added as longs, true counts as 1 and null as 0, while the text 2.5 plus 1
    /// throws because it isn't a whole number.
    /// </summary>
    private static Rank Promote(object? a, object? b) =>
        a is double || b is double ? Rank.Double
        : a is float || b is float ? Rank.Float
        : a is long || b is long ? Rank.Long
        : Rank.Int;

    private static string TypeName(object? value) => value?.GetType().Name ?? "null";

    private enum Rank
    {
        Int,
        Long,
        Float,
        Double,
    }
}
