using System.Globalization;

namespace Shopvane;

/// <summary>Short messages between players: each player has a text at the storage service. Others add lines to it, and the owner takes them away.</summary>
public class FriendAppendBlobManager : Component
{
    public const string blobName = "friend_append_log";

    private const string LikeFrom = "likeFrom", UnlikeFrom = "unlikeFrom", SeedFrom = "speedSeedSent", SeedFor = "speedSeedSentID";
    private const float StandardInterval = 1f;

    private bool gettingBlob, checkAppendBlob;

    /// <summary>Raised with the id of a player whom this one likes from now on.</summary>
    public static event Action<long>? Liked;

    public static FriendAppendBlobManager? Instance { get; private set; }

    private static string Own => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture);

    public override void Attached() => Instance = this;

    public override void Awake() => WQEntityChunkManager.LoadAddedEntitiesComplete += Begin;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= Begin;

    /// <summary>Called when another player has written: the message is read soon.</summary>
    public void CheckSoon() => checkAppendBlob = true;

    /// <summary>Likes another player. False if that was done before.</summary>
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

    /// <param name="id">The id of what the seed was used on.</param>
    public static void SpeedSeedSent(long playerId, string id) => SendMessage(playerId, (SeedFrom, Own), (SeedFor, id));

    /// <summary>Writes to another player.</summary>
    public static void SendMessage(long toPlayerId, params (string Key, string Value)[] data) => SendMessage(toPlayerId, data, null);

    /// <param name="toPlayerId">The player to write to.</param>
    /// <param name="data">Keys and values that the other player's game understands.</param>
    /// <param name="delivered">Called when the service has the message.</param>
    public static void SendMessage(long toPlayerId, (string Key, string Value)[] data, Action? delivered)
    {
        // These characters separate messages: with them, the name of a thing on a farm could contain messages of its own.
        if (data.Any(static one => $"{one.Key}{one.Value}".AsSpan().ContainsAny(':', ';')))
            return;
        var to = toPlayerId.ToString(CultureInfo.InvariantCulture);
        var text = string.Concat(data.Select(static one => $"{one.Key}:{one.Value};"));
        MobileStorageManager.Instance?.SaveAppendBlob(blobName, text, to, (_, _) => delivered?.Invoke(), null);
    }

    /// <summary>Does what the messages say. The service has forgotten them already, so one that can't be read must not hold up the others.</summary>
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
                storage.GetAppendBlob(blobName, Own, deleteOnGet: true, GetBlobSuccessCallback, (_, _) => gettingBlob = false);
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
}
