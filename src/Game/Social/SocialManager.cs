using System.Globalization;
using QX.Vdk;

namespace Shopvane;

/// <summary>Signs the player in at networks where friends are found.</summary>
public partial class SocialManager : SavedComponent
{
    private const float StandardPatience = 30f;

    private NetworkConnectingDialog? connectDialog;
    private WQGenericMultifunctionDialog? errorDialog;
    private bool isExplained, isUnanswered;

    /// <summary>Raised with what the player has done: "FriendInvite" or "FriendLiked".</summary>
    public static event Action<string>? SocialEvent;

    /// <summary>Raised when the player has signed in or out.</summary>
    public static event Action? OnSocialConnect;

    /// <summary>Whether friends at the player's networks may hear what happens here. The player decides that.</summary>
    public static bool TellsStories
    {
        get => Prefs.GetInt("TellsStories", 1) == 1;
        set => Prefs.SetInt("TellsStories", value ? 1 : 0);
    }

    public static SocialManager? Instance { get; private set; }

    /// <summary>Whether friends can be reached through one of the networks.</summary>
    public static bool IsConnected => IsFacebookAuthenticated || IsXorbAuthenticated;

    public static bool IsFacebookAuthenticated => SessionIsAuthenticated(VDKSNID.Facebook);

    public static bool IsGooglePlayAuthenticated => SessionIsAuthenticated(VDKSNID.GooglePlay);

    public static bool IsXorbAuthenticated => SessionIsAuthenticated(VDKSNID.QXXorb);

    /// <summary>Seconds to wait for a network's answer.</summary>
    public static float connectionTimeout =>
        float.TryParse(WQProtoDatabase.GetSetting("SocialNetworkConnectionTimeout")?.stringValue, CultureInfo.InvariantCulture, out var seconds)
        && seconds > 0.0001f
            ? seconds
            : StandardPatience;

    public static void RaiseSocialEvent(string eventId) => SocialEvent?.Invoke(eventId);

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        QXMiSocial.ResolveIdentityConflicts = ResolveIdentityConflicts;
        QXMiSocial.ProcessFriends = ProcessFriends;
        WQEngineNotifications.AchievementProgress += QXMiSocial.ReportProgress;
        WQEngineNotifications.GameDidLoad += GiveIncentive;
        FriendSystemManager.FriendsChanged += LoadFriends;
        WQEntityChunkManager.LoadAddedEntitiesComplete += LoadFriends;
        WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQQXAuthInitializer), typeof(WQNetStatus));
    }

    public override void OnDestroy()
    {
        if (ReferenceEquals(QXMiSocial.ResolveIdentityConflicts?.Target, this))
            (QXMiSocial.ResolveIdentityConflicts, QXMiSocial.ProcessFriends) = (null, null);
        WQEngineNotifications.AchievementProgress -= QXMiSocial.ReportProgress;
        WQEngineNotifications.GameDidLoad -= GiveIncentive;
        FriendSystemManager.FriendsChanged -= LoadFriends;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= LoadFriends;
    }

    public override void OnApplicationPause(bool paused) => QXMiSocial.Pause(paused);

    /// <summary>Whether the game is online and known to our services, as far as it knows without asking them.</summary>
    public static bool FastConnectivityCheck() => WQNetStatus.IsOnline() && DaduClientV2.Singleton.CurrentSessionObject is not null;

    public static bool SessionIsAuthenticated(VDKSNID snid) => FastConnectivityCheck() && QXMiSocial.IsConnected(snid);

    /// <param name="snid">The network to sign in at.</param>
    /// <param name="successOrFailCallback">Told once whether it worked.</param>
    /// <param name="account">Null for the one that the network remembers.</param>
    public void Connect(VDKSNID snid, Action<bool>? successOrFailCallback = null, SocialAccount? account = null)
    {
        ConstructDialog();
        var isDone = false;
        isExplained = isUnanswered = false;
        var before = QXUsersessionManager.GetSession(snid, force: true);
        QXMiSocial.Login(snid, account, Finish);
        StartRoutine(GiveUp());

        void Finish(bool isSignedIn)
        {
            // With a slow service, the player may already have read that it failed. Signing out again would also forget the account.
            if (isDone && isSignedIn)
                OnSocialConnect?.Invoke();
            if (isDone || this == null)
                return;
            isDone = true;
            connectDialog.Alive()?.Close();
            if (isSignedIn)
            {
                PromptForPermission(snid);
                OnSocialConnect?.Invoke();
                GiveIncentive();
            }
            else if (!isExplained)
            {
                isUnanswered |= QXMiSocial.GetInterface<QXMiSocialXorb>(snid) is { IsSilent: true };
                // The session has changed, so the password was right: it is our own services that don't answer.
                ShowError(isUnanswered || QXUsersessionManager.GetSession(snid, force: true) != before ? "LoginError_Xorb" : "Account_WaitLoggingIn");
            }
            successOrFailCallback?.Invoke(isSignedIn);
        }

        IEnumerator GiveUp()
        {
            yield return Wait.RealSeconds(connectionTimeout);
            isUnanswered |= !isDone;
            Finish(false);
        }
    }

    /// <summary>Signs the player out after asking.</summary>
    public static void Logout(VDKSNID snid) => Question.Ask(VLoc.T("Dialogs", "Account_Logout") ?? "", VLoc.T("Dialogs", "Account_LogoutQuestion") ?? "", () =>
    {
        QXMiSocial.Logout(snid, static () =>
        {
            OnSocialConnect?.Invoke();
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Account_Logout_Success") ?? "", 3f);
        });
    });

    /// <summary>Asks once whether the game may post at the network.</summary>
    private void PromptForPermission(VDKSNID snid)
    {
        if (!PromptedForPermission)
            QXMiSocial.EnsurePost(snid, _ =>
            {
                PromptedForPermission = true;
                WQGameManager.RequestSaveUserBlob();
            });
    }

    /// <summary>Loads the friends at our own network: whoever becomes a friend in the game is one there, too.</summary>
    private static void LoadFriends()
    {
        if (IsXorbAuthenticated)
            QXMiSocial.LoadFriends(VDKSNID.QXXorb);
    }

    private void ConstructDialog()
    {
        if (connectDialog != null || WQUIManager.Instance?.OpenCustomDialog<NetworkConnectingDialog>() is not { } dialog)
            return;
        connectDialog = dialog;
        dialog.HardwareBackButtonMessage = static () => ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Toaster_BackButtonDisabledLoggingIn") ?? "", 2f);
        dialog.SwitchToWaiting();
    }

    private void ShowError(string why)
    {
        if (errorDialog == null)
            errorDialog = WQGenericMultifunctionDialog.OpenLocalized("Account_Login", why, "OK");
    }

    private IEnumerator StartupInitializer()
    {
        StartRoutine(SignInAgain());
        WQGameManager.Instance?.SetSingleUserBlobSummaryObject(this);
        StartRoutine(SaveSummaryBlob());
        yield break;
    }

    /// <summary>Signs the player in as last time, once our services know this computer.</summary>
    private static IEnumerator SignInAgain()
    {
        while (!FastConnectivityCheck())
            yield return Wait.RealSeconds(1f);
        QXMiSocial.Login(static () =>
        {
            if (QXMiSocial.AnyChannels())
                OnSocialConnect?.Invoke();
        });
    }
}
