namespace Shopvane;

/// <summary>
/// On the dialog of a game that also opens elsewhere: a player who came from the fair returns
/// there. It must be the dialog's last component, so that the game gets the back key first.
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
