namespace Shopvane;

/// <summary>On a game that also opens elsewhere: whoever has come through the fair finds it again afterwards.</summary>
public class FairGame : Component
{
    private bool isFromFair;

    public override void Awake() => isFromFair = SceneObject.FindFirst<GameCenterUI>() != null;

    [Callable]
    public void Close()
    {
        WQUIManager.CloseDialog(Owner);
        if (isFromFair)
            WQEngineNotifications.RaiseOpenGameCenter();
    }
}
