using System.Globalization;
using QX.Vdk;

namespace Shopvane;

/// <summary>Players who are new at the network ask their friends for a welcome. Such requests wait here until the player has answered them.</summary>
public class WelcomeWagonManager : SavedComponent
{
    public const string WELCOME_ME_APPEND_BLOB_KEY = "welcomeme";

    private const string FEATURE_EXPERIMENT_NAME = "shopm_welcome_wagon";

    /// <summary>When the player was first seen with friends at the network, in Unix seconds; -1 for never.</summary>
    private long _firstFBConnectTimestamp = -1;

    private List<string> _friendIDsToWelcome = [], _friendIDsToWelcomeMe = [], _friendIDsWelcomed = [];

    public static WelcomeWagonManager? Instance { get; private set; }

    /// <summary>How many seeds each friend gets.</summary>
    public static int GiftSendCount =>
        int.TryParse(WQProtoDatabase.GetSetting("WelcomeWagonGiveGiftCount")?.stringValue, CultureInfo.InvariantCulture, out var count) ? count : 1;

    /// <summary>The friends whom the player can still welcome.</summary>
    public IEnumerable<SocialFriend> FriendsToWelcome =>
        _friendIDsToWelcome.Select(static id => QXMiSocial.AppFriends.GetValueOrDefault(id)).OfType<SocialFriend>();

    public override void Attached() => Instance = this;

    public override void Start() => WQEngineNotifications.FriendsDataUpdated += OnFriendsUpdated;

    public override void OnDestroy() => WQEngineNotifications.FriendsDataUpdated -= OnFriendsUpdated;

    public static bool IsFeatureEnabled() => ExperimentManager.GetExperimentVariant(FEATURE_EXPERIMENT_NAME) != 0;

    public bool CanShowDialogNow() => HasFriends() && FriendsToWelcome.Any();

    /// <summary>Whether the player is new at the network, so that friends may bring something.</summary>
    public bool CanReceiveWelcomeGift()
    {
        if (!HasFriends())
            return false;
        if (_firstFBConnectTimestamp == -1)
        {
            _firstFBConnectTimestamp = WQTime.CurrentUnix();
            WQGameManager.RequestSaveUserBlob();
        }
        return WQTime.CurrentUnix() - _firstFBConnectTimestamp < (int)WQProtoDatabase.GetSetting("WelcomeWagonPlayerNewSinceFBConnect");
    }

    /// <summary>Called when a friend asks for a welcome.</summary>
    public void OnFriendAppendBlobUpdated(string friendID)
    {
        if (!IsFeatureEnabled() || _friendIDsToWelcome.Contains(friendID) || _friendIDsWelcomed.Contains(friendID))
            return;
        _friendIDsToWelcome.Add(friendID);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <param name="callback">Told whether the gifts were sent.</param>
    public void SendToAll(Action<bool>? callback = null)
    {
        var friends = FriendsToWelcome.ToList();
        FacebookGiftingManager.SendWelcomeGifts([.. friends.Select(static friend => friend.UserId)], GiftSendCount, reached =>
        {
            foreach (var friend in friends.Where(friend => reached?.Contains(friend.UserId) == true))
            {
                _friendIDsToWelcome.Remove(friend.PlayerId);
                _friendIDsWelcomed.Add(friend.PlayerId);
            }
            WQGameManager.RequestSaveUserBlob();
            callback?.Invoke(reached is not null);
        });
    }

    protected override void Exchange(SavedFields fields)
    {
        _firstFBConnectTimestamp = fields.Value("firstfbconnecttimestamp", _firstFBConnectTimestamp, -1L);
        _friendIDsToWelcome = fields.Texts("friendstowelcome", _friendIDsToWelcome);
        _friendIDsToWelcomeMe = fields.Texts("friendstowelcomeme", _friendIDsToWelcomeMe);
        _friendIDsWelcomed = fields.Texts("friendswelcomed", _friendIDsWelcomed);
    }

    private static bool HasFriends() => IsFeatureEnabled() && SocialManager.IsConnected && QXMiSocial.AppFriends.Count > 0;

    /// <summary>Asks each friend for a welcome, once. Those who couldn't be reached are asked again the next time.</summary>
    private void OnFriendsUpdated(bool error)
    {
        if (!CanReceiveWelcomeGift())
            return;
        foreach (var id in QXMiSocial.AppFriends.Keys.Except(_friendIDsToWelcomeMe).ToList())
            if (long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var friend))
                FriendAppendBlobManager.SendMessage(
                    friend, [(WELCOME_ME_APPEND_BLOB_KEY, WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture))],
                    () => _friendIDsToWelcomeMe = [.. _friendIDsToWelcomeMe.Union([id])]);
    }
}
