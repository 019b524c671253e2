namespace Shopvane;

/// <summary>Who agreed to older terms reads once that they have changed. A new player never does.</summary>
public sealed class TOSDialog : Component, IHardwareBackButtonHandler
{
    private const string Acknowledged = "Highest_TOS_Version_Acknowledged";

    public static int latestVersion => SavedValue.Read(WQVRuntime.Current, "TOSVersion", 0);

    public static int highestAckedVersion
    {
        get => InventoryHelper.GetFlag(Acknowledged);
        set => InventoryHelper.SetFlag(Acknowledged, value);
    }

    /// <summary>Once the game has loaded.</summary>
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

    /// <summary>There is no way around it.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => flags.BackButtonEnabled = false;
}
