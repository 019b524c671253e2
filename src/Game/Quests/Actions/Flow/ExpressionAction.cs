namespace Shopvane;

/// <summary>Evaluates an expression for what its functions do.</summary>
public class ExpressionAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (!Data.expression.IsNullOrEmpty())
            Data.expression.RPNEvaluate();
    }
}
