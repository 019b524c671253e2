using QX.Vdk;
using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>What friends sent, and who gets something from the player.</summary>
public class GiftsDialog : Component
{
    private readonly HashSet<string> left = [];

    public Grid received, recipients;
    public Label takenToday, sendText, reward;
    public SceneObject nothing, nobody;
    public Button send;
    public Checkbox all;
    public Sprite rewardIcon;

    private static FacebookGiftingManager Gifts => FacebookGiftingManager.Instance!;

    /// <summary>Asks for an account first: letters come without one, but friends answer only whom they know.</summary>
    public static void Open()
    {
        if (SocialManager.IsConnected)
            WQUIManager.Instance?.OpenCustomDialog<GiftsDialog>();
        else
            AccountDialog.Open(static () => WQUIManager.Instance?.OpenCustomDialog<GiftsDialog>());
    }

    public override void Start()
    {
        FacebookGiftingManager.GiftsChanged += Show;
        WQEngineNotifications.FriendsDataUpdated += OnFriends;
        all.OnChanged = isOn =>
        {
            left.Clear();
            if (!isOn)
                left.UnionWith(FacebookGiftingManager.Recipients.Select(static friend => friend.UserId));
            Show();
        };
        foreach (var gift in Gifts.GiftsToAccept)
            gift.SetViewed();
        Show();
    }

    public override void OnDestroy()
    {
        FacebookGiftingManager.GiftsChanged -= Show;
        WQEngineNotifications.FriendsDataUpdated -= OnFriends;
    }

    /// <summary>Whether somebody gets one.</summary>
    public void Choose(string friend, bool isChosen)
    {
        if (isChosen ? left.Remove(friend) : left.Add(friend))
            ShowSum();
    }

    public bool IsChosen(string friend) => !left.Contains(friend);

    [Callable]
    public void OnSend()
    {
        var chosen = Chosen();
        if (chosen.Count == 0)
            return;
        send.IsUsable = false;
        Gifts.SendGifts(chosen, isSent =>
        {
            if (isSent)
                PaymentSDK.Deliver(Thanks(chosen.Count), "giftsSent", rewardIcon.Owner.Position);
            else
                Haoyou.Tell(GameText.Of("net_failed"));
            if (this != null)
                Show();
        });
    }

    /// <summary>Coins for each one, and a seed when all have got something.</summary>
    private static List<Currency.Item> Thanks(int count) =>
        [.. Enumerable.Range(1, count).Select(FacebookGiftingManager.RewardFor).GroupBy(static one => one.key).Select(static alike => new Currency.Item { key = alike.Key, amount = alike.Sum(static one => one.amount) })];

    private void OnFriends(bool error) => Show();

    private List<string> Chosen() =>
        [.. FacebookGiftingManager.Recipients.Where(friend => IsChosen(friend.UserId) && FacebookGiftingManager.CanSendTo(friend)).Take(FacebookGiftingManager.MaxGiftsToSend).Select(static friend => friend.UserId)];

    private void Show()
    {
        var waiting = Gifts.GiftsToAccept.Concat(Gifts.GiftRequests).Where(static gift => FacebookGiftingManager.GetFriend(gift.fromId) is not null).ToList();
        received.Fill<GiftRow, Gift>(waiting, static (row, gift) => row.Setup(gift));
        nothing.Active = waiting.Count == 0;
        var friends = FacebookGiftingManager.Recipients.ToList();
        recipients.Fill<GiftRecipientCard, SocialFriend>(friends, (card, friend) => card.Setup(this, friend));
        nobody.Active = friends.Count == 0;
        takenToday.Text = VLoc.T2("Dialogs", "Gifts_Taken", "count", Gifts.AcceptedGifts, "most", FacebookGiftingManager.MaxGiftsToAccept) ?? "";
        ShowSum();
    }

    private void ShowSum()
    {
        var count = Chosen().Count;
        send.IsUsable = count > 0;
        sendText.Text = VLoc.T2("Dialogs", "Gifts_Send", "count", count) ?? "";
        var thanks = Thanks(count);
        rewardIcon.Owner.Active = thanks.Count > 0;
        reward.Text = thanks.Count > 0 ? $"+{thanks[0].amount}" : "";
    }
}
