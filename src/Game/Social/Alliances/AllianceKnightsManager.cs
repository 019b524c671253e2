namespace Shopvane;

/// <summary>Helpers whom other members of the alliance lend to the player. They arrive in the truck, and stay for a while.</summary>
public sealed class AllianceKnightsManager : SavedComponent
{
    private const float ToasterSeconds = 3f;

    /// <summary>The helpers whom members can lend.</summary>
    private static readonly string[] Hands = ["Gardener_01", "Fisherman_01", "Trainer_01"];

    /// <summary>The requests that somebody has answered.</summary>
    private readonly HashSet<long> answered = [];

    /// <summary>Knights on their way. They are saved until they arrive: if the game ends before that, they stand on the farm at the next start.</summary>
    private static readonly PerGame<List<string>> Coming = new(static () => []);

    private static readonly PerGame<long> LastRequest = new(static () => 0);

    private static double lastSeenMessageTimestamp;

    /// <summary>Whether a request is still being sent.</summary>
    private static bool isAsking;

    private WQConversationMessageCursor? cursor;

    /// <summary>Raised with the id of a helper who was lent to the player.</summary>
    public static event Action<string>? KnightReceived;

    public static int NumKnights => HeroManager.Instance.Alive()?.VisitingHeroesNotExpired ?? 0;

    public static int MaxKnightsAllowed => WQProtoDatabase.GetSetting("MaxKnightsAllowed");

    public static long NextKnightRequestTimestamp => LastRequest.Value + WQProtoDatabase.GetSetting("KnightRequestInterval");

    public static bool CanRequestKnights => !isAsking && WQTime.CurrentUnix() >= NextKnightRequestTimestamp && NumKnights < MaxKnightsAllowed;

    /// <summary>Asks the alliance for a knight. The wait until the next request only begins once this one has arrived.</summary>
    public static void Request(WQConversationInfo chat)
    {
        if (!CanRequestKnights)
            return;
        isAsking = true;
        var message = new AllianceChatMessage(AllianceChatMessage.kTypeRequestHero);
        chat.SendMessage(null, message.Meta, problem =>
        {
            isAsking = false;
            if (problem is not null)
            {
                AllianceManager.ShowErrorDialog("NOT_CONNECTED_TO_CHAT");
                return;
            }
            LastRequest.Value = WQTime.CurrentUnix();
            AllianceManager.RaiseAllianceRequestHero();
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Knights_RequestToasterDescription") ?? "", 1f);
            WQEngineNotifications.RaiseSound("sndCoopSendMessage");
            WQGameManager.RequestSaveUserBlob();
        });
    }

    /// <summary>Sends a knight to the farm by truck. While another one is on the way, the knight is simply there.</summary>
    /// <param name="owner">The player who lends the knight; "0" for nobody.</param>
    public static void Receive(string protoId, string owner = "0", string? name = null)
    {
        var knight = string.Join('|', protoId, owner, name?.Replace('|', ' '));
        Coming.Value.Add(knight);
        WQGameManager.RequestSaveUserBlob();
        if (IntroduceFarmHand.IsRunning() || !IntroduceFarmHand.StartIntroduceFarmHand(protoId, IntroduceFarmHand.HeroSource.SOCIAL))
        {
            Arrive(knight);
            return;
        }
        WQGameNotifications.AnimationComplete += Welcome;

        void Welcome(string id)
        {
            if (id != protoId)
                return;
            WQGameNotifications.AnimationComplete -= Welcome;
            Arrive(knight);
        }
    }

    public override void Start()
    {
        isAsking = false;
        AllianceChatManager.ConversationChanged += Listen;
        WQEngineNotifications.GameDidLoad += WelcomeLate;
        Listen();
    }

    public override void OnDestroy()
    {
        AllianceChatManager.ConversationChanged -= Listen;
        WQEngineNotifications.GameDidLoad -= WelcomeLate;
    }

    public override void Update()
    {
        // Lines wait until the members are known: without them a helper would be passed over.
        if (cursor is not { PendingMessages: > 0 }
            || WQGameManager.VisitMode
            || !WQEntityChunkManager.AllEntitiesLoaded
            || AllianceManager.CurrentAlliance?.LocalPlayer is not { } me)
            return;
        foreach (var message in cursor.NextMessages)
            if (message.CreationTime > lastSeenMessageTimestamp && message.CreationTime > me.JoinDateSeconds)
            {
                lastSeenMessageTimestamp = message.CreationTime;
                Handle(new AllianceChatMessage(message));
            }
    }

    protected override void Exchange(SavedFields fields)
    {
        var seen = fields.Value("lsmt", (long)Math.Ceiling(lastSeenMessageTimestamp * 1000.0));
        if (fields.IsReading)
            lastSeenMessageTimestamp = Math.Min(seen / 1000.0, WQTime.CurrentUnix());
        LastRequest.Value = fields.WaitEnd("lkrt", LastRequest.Value, 0);
        Coming.Value = fields.Texts("coming", Coming.Value);
    }

    private static void Arrive(string knight)
    {
        if (!Coming.Value.Remove(knight) || knight.Split('|') is not [var protoId, var owner, var name])
            return;
        HeroManager.Instance?.SpawnAndRegisterVisitingHero(
            protoId, owner, WQTime.CurrentUnix() + AllianceManager.KnightVisitDurationSeconds, name.Length > 0 ? name : null, null);
        WQGameManager.RequestSaveUserBlob();
    }

    private static void WelcomeLate() => Coming.Value.ToList().ForEach(Arrive);

    private void Listen()
    {
        cursor = AllianceChatManager.Conversation is { } chat ? new WQConversationMessageCursor(chat) : null;
        answered.Clear();
    }

    private void Handle(AllianceChatMessage message)
    {
        if (message.Type != AllianceChatMessage.kTypeLendHero || message.ToPlayerId != AllianceManager.LocalPlayerId || !Hands.Contains(message.LendHeroId)
            || !answered.Add(message.ReplyTo) || NumKnights >= MaxKnightsAllowed)
            return;
        if (AllianceManager.IsAllianceMember(message.FromPlayerId))
            Welcome(message);
        else
            // A sender who has just joined isn't on the list yet.
            AllianceManager.CurrentAlliance!.Refresh(_ =>
            {
                if (AllianceManager.IsAllianceMember(message.FromPlayerId))
                    Welcome(message);
            });
    }

    private static void Welcome(AllianceChatMessage message)
    {
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "Knights_ReceivedFromUser", "user", message.PlayerName) ?? "", ToasterSeconds);
        Receive(message.LendHeroId, message.FromPlayerId, message.PlayerName);
        WQEngineNotifications.RaiseSound("sndCoopRecvHelpingHand");
        KnightReceived?.Invoke(message.LendHeroId);
    }
}
