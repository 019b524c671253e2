namespace Shopvane;

/// <summary>Asks the player to rate the game: now, later, or never again.</summary>
public class RateThisGamePanel : Component, IMotdData
{
    private const string NeverAskAgain = "MotdRateThisGameNeverAskAgain";
    private const string RatedVersion = "MotdRateThisGameRatedVersion";
    private const float ToastSeconds = 5f;

    public WQButtonCallDelegate? RateGameButton;
    public WQButtonCallDelegate? RemindMeLaterButton;
    public WQButtonCallDelegate? NeverAskAgainButton;

    /// <summary>Recommends the game to friends. Not shown on every device.</summary>
    public WQButtonCallDelegate? PlusOneButton;

    [Runtime]
    public ProtoMotd? MotdData { get; set; }

    [Runtime]
    public MotdMainDialog? MotdMainDialog { get; set; }

    /// <summary>The page where the game can be rated. A server names it, so only web pages are ever opened.</summary>
    private static string StorePage => SavedValue.Read(WQVRuntime.Current, "RateUsURL" + GameHelper.PlatformId, "");

    /// <summary>Whether to ask the player to rate the game, for the design data's function of this name. Never if there is no page to rate it.</summary>
    public static object canShowRateGameMotd(object?[] args) =>
        (GoogleSymble.isGoogle || StorePage.Length > 0) && InventoryHelper.GetFlag(NeverAskAgain) == 0 && InventoryHelper.GetFlag(RatedVersion) == 0;

    public override void Start()
    {
        Bind(RateGameButton, OnRateGameClicked);
        Bind(RemindMeLaterButton, () =>
        {
            MotdManager.Instance?.BeginManualCooldown(MotdData);
            Leave();
        });
        Bind(NeverAskAgainButton, () =>
        {
            InventoryHelper.SetFlag(NeverAskAgain, 1);
            Leave();
        });
        if (PlusOneButton == null || GameHelper.PlatformId == "Amazon")
            return;
        PlusOneButton.Owner.Active = true;
        Bind(PlusOneButton, GameSettingsDialog.GoToPlusOneURL);
    }

    [Callable]
    public void ClosePanel()
    {
        if (MotdMainDialog != null)
            WQUIManager.CloseDialog(MotdMainDialog.Owner);
    }

    private static void Bind(WQButtonCallDelegate? button, Action action)
    {
        if (button != null)
            button.Clicked += _ => action();
    }

    private void OnRateGameClicked()
    {
        if (!WQNetStatus.IsOnline())
        {
            ToasterHelper.ShowMDSToaster(ToastSeconds);
            return;
        }
        if ((!GoogleSymble.isGoogle || GameCenter.Overseas?.jumpToGP() != true) && StorePage is { Length: > 0 } page)
            UrlOpener.Show(page);
        InventoryHelper.SetFlag(RatedVersion, (int)QXConstants.AppVersionRequiredByForcedUpdate);
        Leave();
    }

    private void Leave()
    {
        if (MotdMainDialog != null)
            MotdMainDialog.DismissCardNow(this);
        else
            WQUIManager.CloseDialog(Owner);
    }
}
