namespace Shopvane;

/// <summary>Waits until the farm's land is loaded. Despite its name it clears no gloom.</summary>
public class DegloomRegionAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Update() => _isComplete = LandExpansionManager.Instance != null;
}
