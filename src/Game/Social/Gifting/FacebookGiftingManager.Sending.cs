using QX.Vdk;
using QX.Vdk.VLocalization;

namespace Shopvane;

public partial class FacebookGiftingManager
{
    /// <summary>"gift" or "gift_request", and to how many it went.</summary>
    public static event Action<string, int>? OnGiftSent, OnGiftRequestSent;

    public static int MaxGiftsToSend => Setting("GiftingMaxGiftsToSend");

    /// <summary>The thanks for each one more: coins that grow, and a speed seed for the last.</summary>
    public static Currency.Item RewardFor(int number)
    {
        if (number >= MaxGiftsToSend)
            return new Currency.Item { key = kSpeedSeed, amount = 1 };
        var coin = InventoryHelper.SoftCurrency;
        return new Currency.Item { key = coin, amount = DailyCoins.RoundGrown(coin, number * Setting("GiftingSendRewardBonus")) };
    }

    /// <param name="snuids">Friends by their ids at the network.</param>
    /// <param name="callback">Gets whether they went out.</param>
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

    /// <summary>For those who are new at the network.</summary>
    /// <param name="count">Seeds for each.</param>
    /// <param name="callback">Gets whom they reached; null when nothing was sent.</param>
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

    /// <summary>A seed for each friend who has sent one, and who may get another by now.</summary>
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
