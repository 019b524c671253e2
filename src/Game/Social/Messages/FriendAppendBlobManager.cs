using System.Globalization;

namespace Shopvane;

/// <summary>
/// Short messages from player to player: each has a text at the storage service to which others add a line, and which the owner takes away.
/// </summary>
public class FriendAppendBlobManager : Component
{
    public const string blobName = "friend_append_log";

    private const string LikeFrom = "likeFrom", UnlikeFrom = "unlikeFrom", SeedFrom = "speedSeedSent", SeedFor = "speedSeedSentID";
    private const float StandardInterval = 1f;

    private bool gettingBlob, checkAppendBlob;

    /// <summary>The player has liked somebody.</summary>
    public static event Action<long>? Liked;

    public static FriendAppendBlobManager? Instance { get; private set; }

    private static string Own => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture);

    public override void Attached() => Instance = this;

    public override void Awake() => WQEntityChunkManager.LoadAddedEntitiesComplete += Begin;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= Begin;

    /// <summary>Somebody has written.</summary>
    public void CheckSoon() => checkAppendBlob = true;

    /// <summary>False for who is liked already.</summary>
    public static bool LikePlayer(long targetPlayerID)
    {
        if (SocialManager.Instance?.AddLikedFriend(targetPlayerID) != true)
            return false;
        SendMessage(targetPlayerID, (LikeFrom, Own));
        SocialManager.RaiseSocialEvent("FriendLiked");
        Liked?.Invoke(targetPlayerID);
        return true;
    }

    public static bool UnlikePlayer(long targetPlayerID)
    {
        if (SocialManager.Instance?.RemoveLikedFriend(targetPlayerID) != true)
            return false;
        SendMessage(targetPlayerID, (UnlikeFrom, Own));
        return true;
    }

    /// <param name="id">Of what grows there.</param>
    public static void SpeedSeedSent(long playerId, string id) => SendMessage(playerId, (SeedFrom, Own), (SeedFor, id));

    /// <summary>Writes to another player.</summary>
    public static void SendMessage(long toPlayerId, params (string Key, string Value)[] data) => SendMessage(toPlayerId, data, null);

    /// <param name="toPlayerId">Whom to write to.</param>
    /// <param name="data">What the other's game understands.</param>
    /// <param name="delivered">Told when it lies there.</param>
    public static void SendMessage(long toPlayerId, (string Key, string Value)[] data, Action? delivered)
    {
        // Whoever named a thing on a farm could write messages of their own with these.
        if (data.Any(static one => $"{one.Key}{one.Value}".AsSpan().ContainsAny(':', ';')))
            return;
        var to = toPlayerId.ToString(CultureInfo.InvariantCulture);
        var text = string.Concat(data.Select(static one => $"{one.Key}:{one.Value};"));
        MobileStorageManager.Instance?.SaveAppendBlob(blobName, text, to, (_, _) => delivered?.Invoke(), null);
    }

    private void Begin()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= Begin;
        checkAppendBlob = true;
        StartRoutine(CheckFriendAppendBlob());
    }

    private IEnumerator CheckFriendAppendBlob()
    {
        var interval = SavedValue.Read(WQVRuntime.Current, "FriendBlobUpdateTime", StandardInterval);
        while (true)
        {
            if (!WQGameManager.VisitMode && !gettingBlob && checkAppendBlob && MobileStorageManager.Instance is { IsInitialized: true } storage)
            {
                (gettingBlob, checkAppendBlob) = (true, false);
                storage.GetAppendBlob(blobName, Own, true, GetBlobSuccessCallback, (_, _) => gettingBlob = false);
            }
            yield return Wait.Seconds(interval);
        }
    }

    private void GetBlobSuccessCallback(List<string> ids, OrderedMap reply)
    {
        gettingBlob = false;
        if (ids is [var id, ..] && (reply.GetValueOrDefault(blobName) as OrderedMap)?.GetValueOrDefault(id) is OrderedMap entry
            && (entry.GetValueOrDefault("data") as OrderedMap)?.GetValueOrDefault("blob") is string text)
            Apply(text);
    }

    /// <summary>The service has forgotten it already: what cannot be read costs that message alone.</summary>
    internal static void Apply(string text)
    {
        var sender = 0L;
        foreach (var message in text.Split(';'))
        {
            if (SocialManager.Instance is not { } social || message.Split(':') is not [var key, var value])
                continue;
            if (key == SeedFor)
            {
                NeighborVisitManager.SpeedSeedReceived(sender, value);
                continue;
            }
            if (!long.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var from))
                continue;
            if (key == LikeFrom)
                social.AddFriendWhoLikesMe(from);
            else if (key == UnlikeFrom)
                social.RemoveFriendWhoLikesMe(from);
            else if (key == SeedFrom)
                sender = from;
            else if (key == WelcomeWagonManager.WELCOME_ME_APPEND_BLOB_KEY)
                WelcomeWagonManager.Instance?.OnFriendAppendBlobUpdated(value);
        }
    }
}
