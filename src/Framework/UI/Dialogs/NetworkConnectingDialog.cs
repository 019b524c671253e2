namespace Shopvane;

/// <summary>Stays open while a network connects. Nothing below it can be touched, and the back key asks to give up.</summary>
public class NetworkConnectingDialog : Component, IHardwareBackButtonHandler
{
    public SceneObject? Spinner;

    [Runtime]
    public Action? HardwareBackButtonMessage;

    public void SwitchToWaiting() => Spinner.Show(true);

    public void SwitchToReady() => Spinner.Show(false);

    public void Close() => WQUIManager.CloseDialog(Owner);

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        if (HardwareBackButtonMessage is null)
        {
            flags.ReportDialogDismissed = false;
            return;
        }
        HardwareBackButtonMessage();
        flags.BackButtonEnabled = false;
    }
}
