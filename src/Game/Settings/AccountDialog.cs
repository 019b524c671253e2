using QX.Vdk;

namespace Shopvane;

/// <summary>The player's account at our network: signing in, a new account, or who is signed in.</summary>
public class AccountDialog : Component
{
    public GameSettingsAccountPage login, create;
    public SceneObject account;
    public Label nameLabel;

    /// <summary>In place of the title of the page where one signs in.</summary>
    public Label whyLabel;

    public Checkbox stories;

    private Action? then;

    /// <param name="then">What the player needs the account for.</param>
    /// <param name="why">A text of the package Dialogs that tells it.</param>
    public static void Open(Action? then = null, string? why = null)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<AccountDialog>() is not { } dialog)
            return;
        dialog.then = then;
        if (why is null)
            return;
        dialog.whyLabel.Text = VLoc.T("Dialogs", why) ?? "";
        dialog.login.TitleLabel.Owner.Active = false;
    }

    public override void Start()
    {
        login.Closed += OnClosed;
        create.Closed += OnClosed;
        login.CreateAccountRequested += ShowCreate;
        SocialManager.OnSocialConnect += Show;
        stories.IsOn = SocialManager.TellsStories;
        stories.OnChanged = static isOn => SocialManager.TellsStories = isOn;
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
