namespace Shopvane;

/// <summary>Shows a hidden object. It only ends with its sequence, so the data must make it non-blocking.</summary>
public class MarketShowGameObjectAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is { } hidden)
            hidden.Active = true;
    }
}
