namespace Shopvane;

/// <summary>Sows a field, and pays for it, as if the player had done it. Waits until the field exists.</summary>
public class SetMillStage(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Update()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "").Alive()?.Get<MillStage>() is not { } mill)
            return;
        mill.OnInteract("coin");
        _isComplete = true;
    }
}
