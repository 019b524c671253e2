using QX.Vdk;
using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>Shows what friends have sent, and lets the player send something to them.</summary>
public class GiftsDialog : MFSDialog
{
    public Grid received;
    public Label takenToday, reward;
    public SceneObject nothing, takeAll;
    public Sprite rewardIcon;

    protected override RequestType Kind => RequestType.SendSpeedSeed;

    protected override int Most => FacebookGiftingManager.MaxGiftsToSend;

    private static FacebookGiftingManager Gifts => FacebookGiftingManager.Instance!;

    public static void Open() => AccountDialog.Introduce(static () => WQUIManager.Instance?.OpenCustomDialog<GiftsDialog>());

    /// <summary>What friends have sent, as the book shows it, as far as there is room.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        if (FacebookGiftingManager.Instance is not { GiftsToAccept.Count: > 0 } gifts
            || SpeedSeedInventoryCapDialog.Room <= 0
            || FromFriends(gifts.GiftsToAccept) is not { Count: > 0 } presents)
            return [];
        var seeds = presents.Take(SpeedSeedInventoryCapDialog.Room).Sum(static gift => gift.count);
        return
        [
            new Deed("seeds", "1f381", VLoc.T("Dialogs", "Hud_Gifts") ?? "", 1, 1)
            {
                Rewards = [(FacebookGiftingManager.kSpeedSeed, seeds)],
                Collect = place => gifts.AcceptGifts(presents, place.Position),
            },
        ];
    }

    public override void Start()
    {
        FacebookGiftingManager.GiftsChanged += Refresh;
        foreach (var gift in Gifts.GiftsToAccept)
            gift.SetViewed();
        base.Start();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        FacebookGiftingManager.GiftsChanged -= Refresh;
    }

    [Callable]
    public void OnTakeAll() => Gifts.AcceptGifts(FromFriends(Gifts.GiftsToAccept), takeAll.Position);

    [Callable]
    public void OnSend()
    {
        var chosen = Chosen;
        send.IsUsable = false;
        Gifts.SendGifts(chosen, isSent =>
        {
            if (isSent)
                Prizes.Give(Thanks(chosen.Count), "giftsSent", rewardIcon.Owner.Position);
            else
                Haoyou.Tell(GameText.Of("net_failed"));
            if (this != null)
                Refresh();
        });
    }

    protected override IEnumerable<SocialFriend> GetFriendsToShow() => QXMiSocial.AppFriends.Values;

    protected override List<SocialFriend> Sort(List<SocialFriend> friends) => MFSCustomSorting.SortForSpeedSeed(friends);

    protected override void Refresh()
    {
        var (presents, wishes) = (FromFriends(Gifts.GiftsToAccept), FromFriends(Gifts.GiftRequests));
        List<Gift> waiting = [.. presents, .. wishes];
        received.Fill<GiftRow, Gift>(waiting, static (row, gift) => row.Setup(gift));
        nothing.Active = waiting.Count == 0;
        takeAll.Active = presents.Count > 1;
        takenToday.Text = VLoc.T2("Dialogs", "Gifts_Taken", "count", Gifts.AcceptedGifts, "most", FacebookGiftingManager.MaxGiftsToAccept) ?? "";
        base.Refresh();
    }

    protected override void ShowSum(int count)
    {
        base.ShowSum(count);
        sendText.Text = VLoc.T2("Dialogs", "Gifts_Send", "count", count) ?? "";
        var thanks = Thanks(count);
        rewardIcon.Owner.Active = thanks.Count > 0;
        reward.Text = thanks.Count > 0 ? "+" + LocaleFormatter.formatNumber(thanks[0].amount) : "";
    }

    private static List<Gift> FromFriends(IEnumerable<Gift> gifts) =>
        [.. gifts.Where(static gift => FacebookGiftingManager.GetFriend(gift.fromId) is not null)];

    /// <summary>The reward for sending this many gifts: coins for each, and a seed when all that are allowed were sent.</summary>
    private static List<Currency.Item> Thanks(int count) => [.. Currency.Sum(Enumerable.Range(1, count).Select(FacebookGiftingManager.RewardFor))];
}
