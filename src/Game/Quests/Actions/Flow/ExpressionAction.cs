namespace Shopvane;

/// <summary>Evaluates an expression for its side effects.</summary>
public class ExpressionAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (!Data.expression.IsNullOrEmpty())
            Data.expression.RPNEvaluate();
    }
}
