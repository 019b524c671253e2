namespace Shopvane;

/// <summary>A field is sown, and paid for, as if the player had done it. It is waited for.</summary>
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
