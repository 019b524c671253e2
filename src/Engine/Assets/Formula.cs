using System.Globalization;

namespace Shopvane.Engine;

/// <summary>
/// Works out the formulas that shared parts write between braces: numbers, parameters, + - * /
/// and brackets, and comparisons with >, >= and =, which give 1 or 0.
/// </summary>
internal ref struct Formula
{
    private readonly ReadOnlySpan<char> text;
    private readonly Func<string, string?> find;
    private int at;
    private bool failed;

    private Formula(ReadOnlySpan<char> text, Func<string, string?> find)
    {
        this.text = text;
        this.find = find;
    }

    public static bool TryEvaluate(ReadOnlySpan<char> text, Func<string, string?> find, out double value)
    {
        var formula = new Formula(text, find);
        value = formula.Comparison();
        formula.Skip();
        return !formula.failed && formula.at == text.Length && double.IsFinite(value);
    }

    private double Comparison()
    {
        var value = Sum();
        if (Take('>'))
            return Take('=') ? value >= Sum() ? 1 : 0 : value > Sum() ? 1 : 0;
        if (Take('='))
            return value == Sum() ? 1 : 0;
        return value;
    }

    private double Sum()
    {
        var value = Product();
        while (true)
        {
            if (Take('+'))
                value += Product();
            else if (Take('-'))
                value -= Product();
            else
                return value;
        }
    }

    private double Product()
    {
        var value = Single();
        while (true)
        {
            if (Take('*'))
                value *= Single();
            else if (Take('/'))
                value /= Single();
            else
                return value;
        }
    }

    private double Single()
    {
        if (Take('-'))
            return -Single();
        if (Take('('))
        {
            var inner = Comparison();
            failed |= !Take(')');
            return inner;
        }
        Skip();
        var start = at;
        while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '.' or '_'))
            at++;
        var word = text[start..at].ToString();
        if (word.Length > 0 && char.IsLetter(word[0]))
            word = find(word) ?? "";
        if (!double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
            failed = true;
        return value;
    }

    private bool Take(char c)
    {
        Skip();
        if (at >= text.Length || text[at] != c)
            return false;
        at++;
        return true;
    }

    private void Skip()
    {
        while (at < text.Length && text[at] == ' ')
            at++;
    }
}
