namespace Shopvane;

/// <summary>Shows the game on this computer beside its copy. The player has to choose one of them.</summary>
public sealed class PlovCloudSyncResolveDialog : Component, IHardwareBackButtonHandler
{
    private const int LastLevelOfNewGame = 3;

    public Label? TitleText, HelpText;
    public SavedGameColumn Local, Remote;

    /// <summary>Hidden when there is no support page.</summary>
    public SceneObject? NeedMoreInfoButton;

    public WQDialog? CautionDialog;

    /// <summary>Called if the dialog goes without a choice, as when a visit begins just then.</summary>
    public Action? Unanswered { get; set; }

    /// <param name="localInfo">Describes the save on this computer.</param>
    /// <param name="remoteInfo">Describes its copy.</param>
    /// <param name="choiceMadeCallback">Called once, with true for the save on this computer.</param>
    public void DisplayLocalVsRemoteOptions(CloudSyncInfo localInfo, CloudSyncInfo remoteInfo, Action<bool> choiceMadeCallback)
    {
        var isNew = IsNewGame(localInfo);
        TitleText.Write(VLoc.T("Dialogs", isNew ? "CloudSyncResolve_WelcomeBackTitle" : "CloudSyncResolve_Title"));
        HelpText.Write(isNew ? VLoc.T("Dialogs", "CloudSyncResolve_NewGameText") : "");
        NeedMoreInfoButton.Show(GameSettingsDialog.HasSupportPage);
        Local.Show(localInfo, remoteInfo, () => Choose(localInfo, remoteInfo, isLocal: true));
        Remote.Show(remoteInfo, localInfo, () => Choose(remoteInfo, localInfo, isLocal: false));

        void Choose(CloudSyncInfo chosen, CloudSyncInfo other, bool isLocal) => ShowConfirmationIfNecessary(chosen, other, () =>
        {
            if (Get<WQDialog>()!.IsClosing)
                return;
            Unanswered = null;
            WQUIManager.CloseDialog(Owner);
            choiceMadeCallback(isLocal);
        });
    }

    public override void OnDestroy() => Unanswered?.Invoke();

    [Callable]
    public static void OnNeedMoreInfo() => GameSettingsDialog.ShowPlayerSupportPage();

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => flags.BackButtonEnabled = false;

    private static bool IsNewGame(CloudSyncInfo info) => info.Level is not > LastLevelOfNewGame;

    /// <summary>Asks for confirmation when the chosen game has less experience than the other.</summary>
    private void ShowConfirmationIfNecessary(CloudSyncInfo chosen, CloudSyncInfo other, Action onConfirmed)
    {
        if ((chosen.XP ?? 0) >= (other.XP ?? 0) || WQUIManager.Instance?.OpenDialog(CautionDialog)?.Get<PlovCloudSyncCautionDialog>() is not { } caution)
            onConfirmed();
        else
            caution.Ask(IsNewGame(chosen), onConfirmed);
    }
}
