namespace Shopvane;

/// <summary>Back to ordinary play, with the whole HUD.</summary>
public class ResetGameState(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => FTUEManager.ResetGameState();
}
