namespace Shopvane;

/// <summary>Until the farm's land is known.</summary>
public class DegloomRegionAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Update() => _isComplete = LandExpansionManager.Instance != null;
}
