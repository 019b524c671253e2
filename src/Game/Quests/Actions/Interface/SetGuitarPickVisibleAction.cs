namespace Shopvane;

/// <summary>Shows or hides the bubbles over something. It doesn't block, and waits a while for bubbles that are still to come.</summary>
public class SetGuitarPickVisibleAction(WQProtoAction data) : WQProtoActionController(data)
{
    private const float kTimeoutInSeconds = 10f;

    private float _accumulatedTime;

    public static bool UpdatePick(string name, bool visible)
    {
        var bubbles = WQGuitarPickManager.Instance.Alive()?.GetPicksAttachedToObject(GameActionUtils.FindObjectByName(name)) ?? [];
        foreach (var bubble in bubbles)
            bubble.Owner.Active = visible;
        return bubbles.Count > 0;
    }

    public override void Start()
    {
        _hasStarted = true;
        Blocking = false;
        _isComplete = UpdatePick(Data.param1 ?? "", GetBool(Data.param2));
    }

    public override void LateUpdate()
    {
        _accumulatedTime += Clock.Delta;
        _isComplete = UpdatePick(Data.param1 ?? "", GetBool(Data.param2)) || _accumulatedTime > kTimeoutInSeconds;
    }
}
