namespace Shopvane;

/// <summary>Sets how far the player is with a bonus of the order board.</summary>
public class OrderboardBonusAction(WQProtoAction data) : WQProtoActionController(data)
{
    private readonly string bonusId = data.param1 ?? "";
    private readonly int progress = GetInt(data.param2);

    public override void Start()
    {
        base.Start();
        if (OrderboardBonusManager.Instance?.GetOrderboardBonus(bonusId) is { } bonus)
            bonus.runtimeProgress = progress;
        _isComplete = true;
    }
}
