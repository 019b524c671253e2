using System.Globalization;
using QX.Vdk.GuildsModelV2;

namespace Shopvane;

public partial class AllianceManager
{
    private const double FirstPoll = 5.0;

    private static readonly string[] MemberRoles = ["CREATOR", "LEADER", "MEMBER"];

    private static Action<GuildsV2.CallbackArgs>? waitForReadyCallbacks;
    private static GuildsV2.CallbackArgs? lastRefreshResult;
    private static double nextPoll;

    private bool prerequisitesReady, busy;

    /// <summary>The player's alliance; null if there is none, or it isn't known yet.</summary>
    public static AllianceInfo? CurrentAlliance { get; private set; }

    public static string LocalPlayerId => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture);

    public override void Awake()
    {
        WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQQXAuthInitializer), typeof(WQNetStatus));
        WQLevelManager.LevelUp += OnLevelUp;
        nextPoll = Clock.RealTime + FirstPoll;
    }

    public override void OnDestroy()
    {
        WQLevelManager.LevelUp -= OnLevelUp;
        CurrentAlliance = null;
        waitForReadyCallbacks = null;
    }

    public override void Update()
    {
        if (!prerequisitesReady || busy || !WQEntityChunkManager.AllEntitiesLoaded || (WQGameManager.VisitMode || !IsUnlocked) && waitForReadyCallbacks is null)
            return;
        if (!SocialManager.FastConnectivityCheck())
            lastRefreshResult = AllianceProgrammaticResultArgs.Offline;
        else if (Clock.RealTime >= nextPoll)
        {
            RefreshMembership();
            return;
        }
        if (!WQGameManager.VisitMode)
            HandlePrivateMessageEvents();
        var waiting = waitForReadyCallbacks;
        waitForReadyCallbacks = null;
        waiting?.Invoke(lastRefreshResult ??= AllianceProgrammaticResultArgs.Offline);
    }

    /// <summary>Asks the service for the player's alliance at the next opportunity.</summary>
    /// <param name="callback">Called once, in a later frame.</param>
    public static void Refresh(Action<GuildsV2.CallbackArgs>? callback)
    {
        nextPoll = 0.0;
        waitForReadyCallbacks += callback;
    }

    public static bool IsAllianceMember(string playerId) => CurrentAlliance?.Members.Exists(member => member.Id == playerId) == true;

    private static double Seconds(string key, int standard) => SavedValue.Read(WQVRuntime.Current, key, standard);

    private IEnumerator StartupInitializer()
    {
        prerequisitesReady = !WQGameManager.VisitMode;
        yield break;
    }

    private void RefreshMembership()
    {
        busy = true;
        nextPoll = Clock.RealTime + Seconds("RefreshCurrentAlliancePollSeconds", 30);
        GuildsV2.Player.Get(null, args =>
        {
            lastRefreshResult = args;
            var own = args.ResponseContainer?.SingleItem?.Guilds?.Find(static guild => guild.Roles?.Exists(MemberRoles.Contains) == true);
            if (args.Result == GuildsV2.Result.Success)
                AllianceInfo.SettleLeaving(own?.GuildId);
            if (args.Result != GuildsV2.Result.Success)
                TryAgainSoon();
            else if (own?.GuildId != CurrentAlliance?.Id)
            {
                BeginSession(own?.Roles?.Contains("LEADER") == true);
                return;
            }
            else if (CurrentAlliance is { } alliance)
                alliance.LocalPlayerIsLeader = own!.Roles!.Contains("LEADER");
            busy = false;
        });
    }

    private void BeginSession(bool isLeader) => GuildsV2.Player.Start(null, args =>
    {
        lastRefreshResult = args;
        busy = false;
        if (args.Result == GuildsV2.Result.NetworkFail)
        {
            TryAgainSoon();
            return;
        }
        CurrentAlliance = args is { Result: GuildsV2.Result.Success, ResponseContainer.SingleItem.FullGuild: { } guild }
            ? new AllianceInfo(guild) { LocalPlayerIsLeader = isLeader }
            : null;
        if (args.ResponseCodeAsEnum == ResultCode.PLAYER_NOT_IN_GUILD)
            // Belonging to no alliance is no error.
            lastRefreshResult = AllianceProgrammaticResultArgs.Done;
        if (CurrentAlliance is { } alliance)
        {
            // Requests to other alliances lapse once the player belongs to one.
            Knocked.Clear();
            alliance.Settle();
            alliance.RefreshRequesters(null, force: false);
            UpdatePlayerStars();
            UpdatePlayerKnightsDonated();
            WQGameManager.RequestSaveUserBlob();
            WQEngineNotifications.RaiseArtSwap();
        }
        CurrentAllianceChanged?.Invoke();
        if (CurrentAlliance is not null)
            RaiseAllianceJoin(CurrentAlliance.Id);
    });

    private static void TryAgainSoon() => nextPoll = Clock.RealTime + Seconds("RefreshCurrentAllianceRetrySeconds", 5);
}
