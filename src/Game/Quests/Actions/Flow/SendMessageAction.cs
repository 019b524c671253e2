namespace Shopvane;

/// <summary>Calls a method of an object by its name.</summary>
public class SendMessageAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is { } receiver)
            receiver.SendMessage(Data.param2 ?? "");
    }
}
