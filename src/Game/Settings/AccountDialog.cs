using QX.Vdk;

namespace Shopvane;

/// <summary>The player's account at our network: signing in, a new account, or who is signed in.</summary>
public class AccountDialog : Component
{
    private const string OwnAccount = "HasOwnAccount";

    public GameSettingsAccountPage login, create;
    public SceneObject account;

    /// <summary>Leads from signing in to the page for new accounts. Hidden from players who have made one themselves: a second would be refused.</summary>
    public SceneObject makeNew;

    public Label nameLabel;

    /// <summary>The first page: one click signs in, with a new account if need be. The pages to type on are for accounts from elsewhere.</summary>
    public SceneObject quick;

    public Label knownAs;

    /// <summary>Shows address and password of an account that the game has made, so that the player can sign in on other computers.</summary>
    public Label elsewhere;

    public Checkbox stories;

    private Action? then;

    /// <summary>Whether the player is signed in with the account that the game has made.</summary>
    private static bool IsQuick => QuickAccount.Known?.Address == QXMiSocialXorb.RememberedEmail;

    private static bool HasOwn => Prefs.GetInt(OwnAccount) == 1;

    public static void Open() => WQUIManager.Instance?.OpenCustomDialog<AccountDialog>();

    /// <summary>
    /// Signs the player in for something that needs friends, then calls back. The game makes an account by itself; only players who have made one themselves
    /// are asked to sign in.
    /// </summary>
    public static void Introduce(Action then)
    {
        if (SocialManager.IsConnected)
            then();
        else if (!HasOwn)
            QuickAccount.Connect(then);
        else if (WQUIManager.Instance?.OpenCustomDialog<AccountDialog>() is { } dialog)
            dialog.then = then;
    }

    public override void Start()
    {
        login.Closed += OnClosed;
        create.Closed += OnClosed;
        login.CreateAccountRequested += ShowCreate;
        SocialManager.OnSocialConnect += Show;
        knownAs.Text = VLoc.T2("Dialogs", "Account_KnownAs", "name", GameRegister.getPlayerName()) ?? "";
        stories.IsOn = SocialManager.TellsStories;
        stories.OnChanged = static isOn => SocialManager.TellsStories = isOn;
        Show();
    }

    public override void OnDestroy() => SocialManager.OnSocialConnect -= Show;

    [Callable]
    public void OnQuick() => QuickAccount.Connect(() =>
    {
        if (this != null)
            OnClosed(login);
    });

    [Callable]
    public void OnOther() => (quick.Active, login.Owner.Active) = (false, true);

    [Callable]
    public static void OnLogout()
    {
        Prefs.SetInt(OwnAccount, IsQuick ? 0 : 1);
        SocialManager.Logout(VDKSNID.QXXorb);
    }

    private void Show()
    {
        var name = QXMiSocial.PlayerName(VDKSNID.QXXorb);
        account.Active = name is not null;
        quick.Active = name is null && !HasOwn;
        login.Owner.Active = name is null && HasOwn;
        makeNew.Active = !HasOwn;
        create.Owner.Active = false;
        nameLabel.Text = name ?? "";
        elsewhere.Text = IsQuick && QXMiSocial.GetInterface<QXMiSocialXorb>(VDKSNID.QXXorb) is { IsKnownElsewhere: true }
            && QuickAccount.Known is var (address, password)
            ? VLoc.T2("Dialogs", "Account_Elsewhere", "address", address, "password", password) ?? ""
            : "";
    }

    private void ShowCreate() => (login.Owner.Active, create.Owner.Active) = (false, true);

    /// <summary>A player who leaves the page for new accounts gets back to the first one: there may be an old account.</summary>
    private void OnClosed(GameSettingsAccountPage page)
    {
        if (SocialManager.IsXorbAuthenticated && then is not null)
        {
            WQUIManager.CloseDialog(Owner);
            then();
        }
        else if (page == create || SocialManager.IsXorbAuthenticated)
            Show();
        else
            WQUIManager.CloseDialog(Owner);
    }
}
