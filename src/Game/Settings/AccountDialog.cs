using QX.Vdk;

namespace Shopvane;

/// <summary>The player's account at our network: signing in, a new account, or who is signed in.</summary>
public class AccountDialog : Component
{
    public GameSettingsAccountPage login, create;
    public SceneObject account;
    public Label nameLabel;

    private Action? then;

    /// <param name="then">What the player needs the account for.</param>
    public static void Open(Action? then = null) => WQUIManager.Instance?.OpenCustomDialog<AccountDialog>()?.then = then;

    public override void Start()
    {
        login.Closed += OnClosed;
        create.Closed += OnClosed;
        login.CreateAccountRequested += ShowCreate;
        SocialManager.OnSocialConnect += Show;
        Show();
    }

    public override void OnDestroy() => SocialManager.OnSocialConnect -= Show;

    [Callable]
    public void OnLogout() => SocialManager.Instance?.Logout(VDKSNID.QXXorb);

    private void Show()
    {
        var name = QXMiSocial.PlayerName(VDKSNID.QXXorb);
        account.Active = name is not null;
        login.Owner.Active = name is null;
        create.Owner.Active = false;
        nameLabel.Text = name ?? "";
    }

    private void ShowCreate() => (login.Owner.Active, create.Owner.Active) = (false, true);

    /// <summary>Who changes his mind about a new account may still have an old one.</summary>
    private void OnClosed(GameSettingsAccountPage page)
    {
        if (SocialManager.IsXorbAuthenticated && then is not null)
        {
            WQUIManager.Instance?.CloseDialog(Owner);
            then();
        }
        else if (page == create || SocialManager.IsXorbAuthenticated)
            Show();
        else
            WQUIManager.Instance?.CloseDialog(Owner);
    }
}
