namespace Shopvane;

/// <summary>Calls a method of an object that is named like its component. The steps after it shouldn't wait: it ends with its sequence.</summary>
public class MarketActivateFunctionAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is { } receiver && receiver.Name == Data.param2)
            receiver.SendMessage(Data.param3 ?? "");
    }
}
