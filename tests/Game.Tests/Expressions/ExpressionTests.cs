/*
 * Runs token lists through ProtoExpression, the evaluator for rules in postfix order, and pins
 * down its arithmetic, its functions, its error messages and its fallbacks. Most cases pass
 * through Evaluate, which cuts a line of text at its spaces and calls RPNEvaluate, where errors
 * surface as exceptions. The remaining tests build the stream by hand and call EvaluateOrDefault,
 * which answers with a fallback instead of throwing.
 */
namespace Shopvane.ExpressionsTests;

public class ExpressionTests : GameTest
{
    /// <summary>
    /// A call is written as arguments, their count, the name and "()". So "5 10 20 30 4 lookup ()"
    /// passes four arguments: index 5 and a list of three. The index is held within the list, hence
    /// 30 for 5 and 10 for -1.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("7 2 /", 3)]
    [InlineData("7 2 %", 1)]
    [InlineData("-7 2 %", -1)]
    [InlineData("7 2.0 /", 3.5f)]
    [InlineData("3000000000 1 +", 3000000001L)]
    [InlineData("2147483647 1 +", int.MinValue)]
    [InlineData("1 2 3", 3)]
    [InlineData("1 1.0 ==", true)]
    [InlineData("true false ==", false)]
    [InlineData("5.0 0 /", float.PositiveInfinity)]
    [InlineData("'it's", "it's")]
    [InlineData("2 3.5 2 max ()", 3.5f)]
    [InlineData("2 3 2 max ()", 3)]
    [InlineData("5 10 20 30 4 lookup ()", 30)]
    [InlineData("-1 0 + 10 20 30 4 lookup ()", 10)]
    [InlineData("25 10 20 30 4 nearestfloor ()", 20)]
    [InlineData("5 10 20 30 4 nearestfloor ()", 10)]
    [InlineData("2.345 2.0 2 roundup ()", 2.35f)]
    [InlineData("2.5 0.0 2 round ()", 2f)]
    [InlineData("5 10 2 progressFromFloat ()", 50f)]
    [InlineData("9.9999 10 2 progressFromFloat ()", 100f)]
    [InlineData("0 0 2 progressFromFloat ()", 100f)]
    [InlineData("'a 1 2 concat ()", "a1")]
    public void PostfixExpressionsEvaluateToTheExpectedValue(string tokens, object expected) => Assert.Equal(expected, Evaluate(tokens));

    /// <summary>
    /// Compares a part of the message, so the wording around it may change freely.
    /// </summary>
    [Theory]
    [InlineData("true 1 ==", "compared")]
    [InlineData("1 !", "operator ! expects boolean operand, but got Int32")]
    [InlineData("1 true &&", "operator && expects boolean operands, but got Int32 and Boolean")]
    [InlineData("1 0 /", "Division by zero")]
    [InlineData("1 +", "lacks a value")]
    [InlineData("'a 'b ==", "whole number")]
    [InlineData("9 lost ()", "9 arguments")]
    [InlineData("0 lost ()", "Unknown function: lost")]
    [InlineData("1 1 isIOS ()", "isIOS takes 0 arguments.")]
    [InlineData("0 isEventExpiringSoon ()", "isEventExpiringSoon takes 1 argument: eventId.")]
    [InlineData("5 1 abs ()", "")]
    [InlineData("'2 3 2 max ()", "max only works with int or float arguments.")]
    public void InvalidExpressionsThrowWithAnExplanation(string tokens, string message) =>
        Assert.Contains(message, Assert.ThrowsAny<Exception>(() => Evaluate(tokens)).Message);

    [Fact]
    public void AnExpressionThatCallsItselfEndsWithAnError()
    {
        var expression = new ProtoExpression { rpnStream = ["0", "again", "()"] };
        // The function evaluates the very expression that calls it, so without a limit this would
        // end in a stack overflow, which no test can catch.
        ProtoExpression.RegisterFunction("again", "", _ => expression.RPNEvaluate());
        Assert.Throws<ExpressionException>(() => expression.RPNEvaluate());
        // A plain expression still works afterwards, so the failed recursion leaves no count
        // behind that blocks later ones.
        Assert.Equal(1, new ProtoExpression { rpnStream = ["1"] }.EvaluateOrDefault(0));
    }

    [Fact]
    public void MissingOrEmptyExpressionsEvaluateToTheDefault()
    {
        Assert.Equal(5, ((ProtoExpression?)null).EvaluateOrDefault(5));
        Assert.Equal(5, new ProtoExpression { rpnStream = [] }.EvaluateOrDefault(5));
        // The result takes the type of the default: 2.5 comes back as the int 2.
        Assert.Equal(2, new ProtoExpression { rpnStream = ["2.5"] }.EvaluateOrDefault(5));
    }

    [Fact]
    public void AFailingRuleCountsAsNotMetInsteadOfThrowing()
    {
        var broken = new ProtoExpression { rpnStream = ["0", "lost", "()"] };
        // For a bool, failure gives false even though the default is true; other types get their
        // default.
        Assert.False(broken.EvaluateOrDefault(true));
        Assert.Equal(5, broken.EvaluateOrDefault(5));
    }

    private static object? Evaluate(string tokens) =>
        new ProtoExpression { rpnStream = tokens.Split(' ', StringSplitOptions.RemoveEmptyEntries) }.RPNEvaluate();
}
