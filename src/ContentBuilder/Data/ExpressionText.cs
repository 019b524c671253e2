using System.Text.RegularExpressions;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Turns an expression as a designer writes it, <c>playerLevelFloat() >= 4.0 &amp;&amp; !isFlagSet('rested')</c>,
/// into the tokens that the game runs.
/// </summary>
internal sealed partial class ExpressionText
{
    // Operators by precedence, the weakest first.
    private static readonly string[][] Levels = [["||"], ["&&"], ["==", "!="], ["<", ">", "<=", ">="], ["+", "-"], ["*", "/", "%"]];

    private readonly List<string> output = [];
    private readonly string[] tokens;
    private int next;

    private ExpressionText(string text)
    {
        tokens = [.. Token().Matches(text).Select(match => match.Value)];
        if (string.Concat(tokens) != Gap().Replace(text, match => match.Groups[1].Value))
            throw new FormatException($"There is a sign in '{text}' that means nothing");
    }

    private string Present => next < tokens.Length ? tokens[next] : "";

    /// <exception cref="FormatException">It is no expression, or calls a function that does not exist.</exception>
    public static string[] Parse(string text)
    {
        var parser = new ExpressionText(text);
        if (parser.tokens.Length == 0)
            return [];
        parser.Binary(0);
        if (parser.next < parser.tokens.Length)
            throw new FormatException($"'{parser.Present}' was not expected in '{text}'");
        return [.. parser.output];
    }

    private void Binary(int level)
    {
        if (level == Levels.Length)
        {
            Unary();
            return;
        }
        Binary(level + 1);
        while (Levels[level].Contains(Present))
        {
            var sign = tokens[next++];
            Binary(level + 1);
            output.Add(sign);
        }
    }

    private void Unary()
    {
        switch (Present)
        {
            case "!":
                next++;
                Unary();
                output.Add("!");
                break;
            case "-":
                next++;
                output.Add("0");
                Unary();
                output.Add("-");
                break;
            case "(":
                next++;
                Binary(0);
                Expect(")");
                break;
            default:
                Value();
                break;
        }
    }

    private void Value()
    {
        var token = Present;
        next++;
        if (token.StartsWith('\''))
        {
            output.Add(token[..^1]);
            return;
        }
        if (token.Length > 0 && char.IsAsciiDigit(token[0]) || token is "true" or "false")
        {
            output.Add(token);
            return;
        }
        if (token.Length == 0 || !char.IsAsciiLetter(token[0]) || Present != "(")
            throw new FormatException($"A value was expected in place of '{token}'; texts stand between apostrophes");
        Call(token);
    }

    private void Call(string function)
    {
        if (!ProtoExpression.FunctionTable.ContainsKey(function))
            throw new FormatException($"There is no function {function}");
        next++;
        var count = 0;
        while (Present != ")")
        {
            if (count++ > 0)
                Expect(",");
            Binary(0);
        }
        next++;
        output.AddRange([$"{count}", function, "()"]);
    }

    private void Expect(string token)
    {
        if (Present != token)
            throw new FormatException($"'{token}' was expected in place of '{Present}'");
        next++;
    }

    [GeneratedRegex(@"'[^']*'|[0-9]+(\.[0-9]+)?|[A-Za-z_][A-Za-z0-9_]*|&&|\|\||[=!<>]=|[-+*/%<>!(),]")]
    private static partial Regex Token();

    [GeneratedRegex(@"('[^']*')|\s+")]
    private static partial Regex Gap();
}
