using System.Globalization;
using QX.Vdk;

namespace Shopvane;

/// <summary>Receives speed seeds that friends send through the account, and their requests for some. There is a daily limit for each friend.</summary>
public partial class FacebookGiftingManager : SavedComponent
{
    public const string kGift = "gift", kGiftRequest = "gift_request", kWelcomeGift = "welcome_gift", kSpeedSeed = "speedseed";

    private const string kMobileSource = "mobile";
    private const int StandardInterval = 30;

    private readonly List<Gift> _giftsToAccept = [], _giftRequests = [];
    private readonly HashSet<string> _processedRequestIds = [];
    private OrderedDictionary<string, int> _numGiftsAcceptedPerFriend = [];
    private int day;

    /// <summary>Raised when a gift or request has come, or was dealt with.</summary>
    public static event Action? GiftsChanged;

    public static FacebookGiftingManager? Instance { get; private set; }

    public static int LevelGate => (int)(float)WQProtoDatabase.GetSetting("GiftingLevelGate");

    public static bool IsUnlocked => SavedValue.Read(WQVRuntime.Current, "GiftingEnabled", false) && WQLevelManager.CurLevel >= LevelGate;

    public static int MaxGiftsToAccept => Setting("GiftingMaxGifts");

    public IReadOnlyList<Gift> GiftsToAccept => _giftsToAccept;

    public IReadOnlyList<Gift> GiftRequests => _giftRequests;

    /// <summary>How many gifts the player has accepted today.</summary>
    public int AcceptedGifts => _numGiftsAcceptedPerFriend.Values.Sum();

    public override void Attached() => Instance = this;

    public override void Start()
    {
        WQEngineNotifications.FriendsDataUpdated += PurgeUnknownRequests;
        StartRoutine(FetchGiftsAndFriends());
    }

    public override void OnDestroy() => WQEngineNotifications.FriendsDataUpdated -= PurgeUnknownRequests;

    public override void OnApplicationPause(bool paused)
    {
        if (!paused)
            BeginDay();
    }

    /// <summary>The friend with this id at the network; null if they are no friend any more.</summary>
    public static FriendInfo? GetFriend(string snuid) => QXMiSocial.Friends.FirstOrDefault(friend => friend.UserId == snuid) is not { } known ? null
        : Haoyou.friendInfoDic.GetValueOrDefault(known.Qid) ?? new FriendInfo(known.Qid, known.Name, 1, 0, canSteal: false);

    public bool CanAcceptGiftFromFriend(string fromId)
    {
        BeginDay();
        return AcceptedGifts < MaxGiftsToAccept && _numGiftsAcceptedPerFriend.GetValueOrDefault(fromId) < Setting("GiftingMaxGiftsAcceptablePerFriend");
    }

    /// <summary>Gives the player the seeds from these gifts, as far as there is room.</summary>
    public void AcceptGifts(IReadOnlyCollection<Gift> gifts, Vector3 from)
    {
        if (SpeedSeedInventoryCapDialog.IsFull())
            return;
        var taken = gifts.Take(SpeedSeedInventoryCapDialog.Room).Where(_giftsToAccept.Remove).ToList();
        foreach (var gift in taken)
            _numGiftsAcceptedPerFriend[gift.fromId] = _numGiftsAcceptedPerFriend.GetValueOrDefault(gift.fromId) + 1;
        if (taken.Count == 0)
            return;
        Prizes.Give(kSpeedSeed, taken.Sum(static gift => gift.count), "gift", from);
        Changed();
        if (IsGiftBackEnabled())
            SendBack(taken);
    }

    /// <summary>Takes what has come through a network. Whatever was dealt with is deleted there, whether it was kept or not.</summary>
    public void Receive(IReadOnlyCollection<SocialRequest> requests, Action<string> consume)
    {
        var dealtWith = new List<string>();
        foreach (var request in requests)
        {
            var type = SavedValue.Read(request.Data, "type", "");
            if (type is not (kGift or kWelcomeGift or kGiftRequest) || request.Id.Length == 0 || request.From.Length == 0
                || SavedValue.Read(WQVRuntime.Current, "GiftingSourceCheckEnabled", false) && SavedValue.Read(request.Data, "source", "") != kMobileSource)
                continue;
            if (_giftsToAccept.Concat(_giftRequests).Any(known => known.requestId == request.Id))
                continue;
            dealtWith.Add(request.Id);
            if (!_processedRequestIds.Add(request.Id))
                continue;
            _ = int.TryParse(SavedValue.Read(request.Data, "count", "1"), CultureInfo.InvariantCulture, out var count);
            var gift = new Gift { requestId = request.Id, fromId = request.From, type = type, count = Math.Max(1, count), timestamp = request.SentAt };
            if (type == kGiftRequest)
                KeepRequest(gift);
            else if (!_giftsToAccept.Exists(known => known.fromId == gift.fromId) && CanAcceptGiftFromFriend(gift.fromId))
                _giftsToAccept.Add(gift);
        }
        _giftRequests.Sort(static (one, other) => other.timestamp.CompareTo(one.timestamp));
        dealtWith.ForEach(consume);
        if (dealtWith.Count > 0)
            Changed();
    }

    protected override void Exchange(SavedFields fields)
    {
        day = fields.Value("day", day);
        _numGiftsAcceptedPerFriend = fields.Counts("friends", _numGiftsAcceptedPerFriend);
        fields.Records("accept", _giftsToAccept);
        fields.Records("requests", _giftRequests);
        if (fields.IsReading)
            BeginDay();
    }

    private static int Setting(string name) => (int)(float)WQProtoDatabase.GetSetting(name);

    private IEnumerator FetchGiftsAndFriends()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SavedValue.Read(WQVRuntime.Current, "FetchGiftsAndFriendsInterval", StandardInterval));
            if (SocialManager.IsConnected)
                GetAppRequests();
        }
    }

    private void GetAppRequests()
    {
        if (!IsUnlocked)
            return;
        if (_giftsToAccept.RemoveAll(static gift => gift.IsExpired(Setting("GiftingExpirySeconds"))) > 0)
            Changed();
        BeginDay();
        QXMiSocial.GetRequests(Receive);
    }

    private void BeginDay()
    {
        if (!OnceADay.IsNewDay(ref day))
            return;
        _numGiftsAcceptedPerFriend.Clear();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Keeps the latest request of each friend. When there are too many, the oldest one goes.</summary>
    private void KeepRequest(Gift request)
    {
        _giftRequests.RemoveAll(known => known.fromId == request.fromId);
        if (_giftRequests.Count >= Setting("GiftingMaxRequests"))
        {
            var oldest = _giftRequests.MinBy(static known => known.timestamp)!;
            if (oldest.timestamp >= request.timestamp)
                return;
            _giftRequests.Remove(oldest);
        }
        _giftRequests.Add(request);
    }

    /// <summary>Removes gifts and requests of former friends. A player without any friends may just be signed out, and keeps them all.</summary>
    private void PurgeUnknownRequests(bool error)
    {
        if (!error && QXMiSocial.Friends.Any() && _giftsToAccept.RemoveAll(IsUnknown) + _giftRequests.RemoveAll(IsUnknown) > 0)
            Changed();

        static bool IsUnknown(Gift gift) => GetFriend(gift.fromId) is null;
    }

    private static void Changed()
    {
        GiftsChanged?.Invoke();
        WQGameManager.RequestSaveUserBlob();
    }
}
