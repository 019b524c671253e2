namespace Shopvane;

/// <summary>Explains why a network's account could not be connected: it belongs to another game.</summary>
public class OopsLoginFailedDialog : Component
{
    public Label? bodyLabel;
    public Label? okLabel;

    /// <summary>Hidden when there is no support page.</summary>
    public SceneObject? helpButton;

    private bool needsHelp;

    /// <param name="snid">The network that was being connected.</param>
    /// <param name="conflicts">The networks whose accounts do not fit together.</param>
    public void Setup(string snid, IReadOnlyCollection<string> conflicts)
    {
        var isHard = conflicts.Count > 1;
        needsHelp = isHard && GameSettingsDialog.HasSupportPage;
        helpButton.Show(GameSettingsDialog.HasSupportPage);
        var tokens = new OrderedMap { ["snid"] = snid, ["snids"] = string.Join(", ", conflicts) };
        Write(bodyLabel, isHard ? "Oops_LoginFailed_IdentityConflict_Multiple" : "Oops_LoginFailed_IdentityConflict");
        Write(okLabel, needsHelp ? "Oops_LoginFailed_Contact" : "Oops_LoginFailed_Okay");

        void Write(Label? label, string key) => label.Write(VLoc.T("Dialogs", key, tokens) ?? "");
    }

    [Callable]
    public void OnTapOK() => Leave(needsHelp);

    [Callable]
    public void OnTapHelp() => Leave(asksForHelp: true);

    private void Leave(bool asksForHelp)
    {
        WQUIManager.CloseDialog(Owner);
        if (asksForHelp)
            GameSettingsDialog.ShowPlayerSupportPage();
    }
}
