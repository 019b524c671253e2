using QX.Vdk;

namespace Shopvane;

/// <summary>The page where the player signs in at a network or, if it has a field for a name, makes an account there.</summary>
public class GameSettingsAccountPage : Component
{
    private const float OfflineSeconds = 5f;

    public Label TitleLabel;

    /// <summary>Only on the page for new accounts.</summary>
    public TextField? UserName, PasswordAgain;
    public TextField Email, Password;

    /// <summary>Raised when the page closes, whether or not the player has signed in.</summary>
    public event Action<GameSettingsAccountPage>? Closed;

    public event Action? CreateAccountRequested;

    public static VDKSNID Network => VDKSNID.QXXorb;

    private bool IsForNewAccounts => UserName != null;

    public override void Start() => TitleLabel.Text = VLoc.T2("Dialogs", "Account_Title", "network", VLoc.T("Dialogs", "Account_Network")) ?? "";

    public override void OnDisable() => Password.Text = "";

    public void Close()
    {
        Owner.Active = false;
        Closed?.Invoke(this);
    }

    [Callable]
    public void ConnectButton_Clicked()
    {
        if (IsForNewAccounts)
            Create();
        else
            Login();
    }

    [Callable]
    public void CancelButton_Clicked() => Close();

    [Callable]
    public void CreateButton_Clicked() => CreateAccountRequested?.Invoke();

    private void Login() => Connect(new SocialAccount(Email.Text.Trim(), Password.Text));

    private void Create()
    {
        if (Password.Text == PasswordAgain!.Text)
            Connect(new SocialAccount(Email.Text.Trim(), Password.Text, UserName!.Text.Trim() is { Length: > 0 } name ? name : GameRegister.getPlayerName()));
        else
            WQGenericDialog.OpenLocalized("Error", "Account_PasswordMismatch", "OK", null);
    }

    private void Connect(SocialAccount account)
    {
        if (!WQNetStatus.IsOnline())
            ToasterHelper.ShowMDSToaster(OfflineSeconds);
        else
            SocialManager.Instance?.Connect(Network, isSignedIn =>
            {
                if (isSignedIn && this != null)
                    Close();
            }, account);
    }
}
