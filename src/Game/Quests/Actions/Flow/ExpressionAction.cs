namespace Shopvane;

/// <summary>Evaluates an expression for its side effects.</summary>
public class ExpressionAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = _isComplete = true;
        if (!Data.expression.IsNullOrEmpty())
            Data.expression.RPNEvaluate();
    }
}
