using QX.Vdk;
using QX.Vdk.VLocalization;

namespace Shopvane;

public partial class FacebookGiftingManager
{
    /// <summary>Raised with the kind of gift or request, and how many friends it has reached.</summary>
    public static event Action<string, int>? OnGiftSent, OnGiftRequestSent;

    public static int MaxGiftsToSend => Setting("GiftingMaxGiftsToSend");

    /// <summary>The reward for the first gift that the player sends, the second, and so on: more coins each time, and a speed seed for the last.</summary>
    public static Currency.Item RewardFor(int number)
    {
        if (number >= MaxGiftsToSend)
            return new Currency.Item { key = kSpeedSeed, amount = 1 };
        var coin = InventoryHelper.SoftCurrency;
        return new Currency.Item { key = coin, amount = DailyCoins.RoundGrown(coin, number * Setting("GiftingSendRewardBonus")) };
    }

    /// <param name="snuids">The friends' ids at the network.</param>
    /// <param name="callback">Told whether the gifts were sent.</param>
    public void SendGifts(IReadOnlyCollection<string> snuids, Action<bool>? callback = null) =>
        Send(snuids, kGift, Words("FriendsGifting"), 1, RequestType.SendSpeedSeed, sent =>
        {
            _giftRequests.RemoveAll(request => sent.Contains(request.fromId));
            OnGiftSent?.Invoke(kGift, sent.Count);
            Changed();
        }, callback);

    /// <summary>Asks friends for a seed.</summary>
    public static void SendRequests(IReadOnlyCollection<string> snuids, Action<bool>? callback = null) => Send(
        snuids, kGiftRequest, Words("FriendsGiftRequest"), 1, RequestType.RequestSpeedSeed,
        static sent => OnGiftRequestSent?.Invoke(kGiftRequest, sent.Count), callback);

    /// <summary>Sends speed seeds to friends who are new at the network.</summary>
    /// <param name="count">How many seeds each of them gets.</param>
    /// <param name="callback">Gets the ids of those whom the gifts have reached; null when nothing was sent.</param>
    public static void SendWelcomeGifts(IReadOnlyCollection<string> snuids, int count, Action<IReadOnlyCollection<string>?> callback)
    {
        IReadOnlyCollection<string>? reached = null;
        Send(snuids, kWelcomeGift, ("WelcomeWagonGift_requestTitle", "WelcomeWagonGift_requestBody"), count, RequestType.SendSpeedSeed, sent =>
        {
            reached = sent;
            OnGiftSent?.Invoke(kWelcomeGift, sent.Count);
            WQGameManager.RequestSaveUserBlob();
        }, _ => callback(reached));
    }

    public static bool IsGiftBackEnabled() => ExperimentManager.GetExperimentVariant("shopm_gift_back") > 1;

    /// <summary>Sends a seed to each friend whose gift was taken, unless they got one too recently.</summary>
    private void SendBack(IReadOnlyCollection<Gift> taken)
    {
        var friends = QXMiSocial.Friends
            .Where(friend => taken.Any(gift => gift.fromId == friend.UserId)
                && SocialManager.Instance?.IsFriendRequestOutdated(friend.Qid, RequestType.SendSpeedSeed) == true)
            .Select(static friend => friend.UserId)
            .ToList();
        if (friends.Count > 0)
            SendGifts(friends, static isSent =>
            {
                if (isSent)
                    ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "MFS_Toaster_SentGiftsBack") ?? "");
            });
    }

    private static (string Title, string Message) Words(string occasion) => (occasion + "_FB_Title", occasion + "_FB_Message");

    private static void Send(
        IReadOnlyCollection<string> snuids, string type, (string Title, string Message) words, int count, RequestType kind,
        Action<IReadOnlyCollection<string>> sent, Action<bool>? callback)
    {
        var player = GameRegister.getPlayerName();
        var message = VLoc.T2("Dialogs", words.Message, "playerName", player, "friendName", player) ?? "";
        var data = new OrderedMap { ["type"] = type, ["count"] = $"{count}", ["source"] = kMobileSource };
        QXMiSocial.SendRequestToFriendsWithSnuids(snuids, VDKSNID.QXXorb, VLoc.T("Dialogs", words.Title) ?? "", message, data, reached =>
        {
            foreach (var friend in QXMiSocial.Friends.Where(friend => reached?.Contains(friend.UserId) == true))
            {
                SocialManager.Instance?.SetFriendRequestTime(friend.Qid, kind);
                if (kind == RequestType.SendSpeedSeed)
                    TellOfGift(friend.Qid, type == kWelcomeGift);
            }
            if (reached is not null)
                sent(reached);
            callback?.Invoke(reached is not null);
        });
    }

    private static void TellOfGift(string qid, bool isWelcome)
    {
        var (eventId, words, gift) = isWelcome
            ? (NotificationManager.WELCOME_GIFT_SEND_NOTIF_EVENT_ID, "WelcomeWagonGift_notif", "welcome_gift")
            : (NotificationManager.GIFTING_SEND_NOTIF_EVENT_ID, "gifting_notif", "speedseed");
        var text = VLoc.T2("App", words, "friendName", GameRegister.getPlayerName()) ?? "";
        NotificationManager.PushNotification(qid, eventId, text, "gifting", gift);
    }
}
