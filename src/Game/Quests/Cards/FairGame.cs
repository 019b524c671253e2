namespace Shopvane;

/// <summary>
/// On a game that also opens elsewhere: whoever has come through the fair finds it again afterwards. It stands last on its dialog, behind a
/// game that needs the back key itself.
/// </summary>
public class FairGame : Component, IHardwareBackButtonHandler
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

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        if (!flags.CloseDialogInEngine)
            return;
        flags.CloseDialogInEngine = false;
        Close();
    }
}
