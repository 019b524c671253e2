namespace Shopvane;

/// <summary>
/// Calls the method param3 of the object param1, if that object is also called param2. It only ends with its sequence, so the data must make it non-blocking.
/// </summary>
public class MarketActivateFunctionAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is { } receiver && receiver.Name == Data.param2)
            receiver.SendMessage(Data.param3 ?? "");
    }
}
