namespace Shopvane;

/// <summary>Tells players once that the terms have changed since they agreed. New players never see it.</summary>
public sealed class TOSDialog : Component, IHardwareBackButtonHandler
{
    private const string Acknowledged = "Highest_TOS_Version_Acknowledged";

    public static int latestVersion => SavedValue.Read(WQVRuntime.Current, "TOSVersion", 0);

    public static int highestAckedVersion
    {
        get => InventoryHelper.GetFlag(Acknowledged);
        set => InventoryHelper.SetFlag(Acknowledged, value);
    }

    /// <summary>Opens the dialog when there are newer terms than the player has agreed to. Called once the game has loaded.</summary>
    public static void VerifyUserHasAcknowledgedLatest()
    {
        if (highestAckedVersion >= latestVersion)
            return;
        if (InventoryHelper.CountOf("xp") < 1)
            highestAckedVersion = latestVersion;
        else
            WQUIManager.Instance?.OpenDialogByName("TOSDialog");
    }

    [Callable]
    public void OnOKClicked()
    {
        highestAckedVersion = latestVersion;
        WQUIManager.CloseDialog(Owner);
    }

    [Callable]
    public static void OnTOSClicked() => GameSettingsDialog.ShowTerms();

    [Callable]
    public static void OnPrivacyClicked() => GameSettingsDialog.ShowPrivacy();

    /// <summary>The back key can't close this dialog.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => flags.BackButtonEnabled = false;
}
