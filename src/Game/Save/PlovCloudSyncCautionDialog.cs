namespace Shopvane;

/// <summary>Asks the player to confirm the choice of the game with less progress.</summary>
public sealed class PlovCloudSyncCautionDialog : Component
{
    public Label? HelpText, RedButtonText;

    private Action? onConfirmed;

    /// <param name="isNewGame">Whether the chosen game has hardly begun.</param>
    /// <param name="onConfirmed">Called when the player confirms the choice.</param>
    public void Ask(bool isNewGame, Action onConfirmed)
    {
        this.onConfirmed = onConfirmed;
        HelpText.Write(VLoc.T("Dialogs", isNewGame ? "CloudSyncResolve_Confirm_NewGame" : "CloudSyncResolve_Confirm_LessProgress"));
        RedButtonText.Write(VLoc.T("Dialogs", isNewGame ? "CloudSyncResolve_ConfirmButton_NewGame" : "CloudSyncResolve_ConfirmButton_ChooseThisSavedGame"));
    }

    [Callable]
    public void OnConfirm()
    {
        WQUIManager.CloseDialog(Owner);
        onConfirmed?.Invoke();
    }
}
