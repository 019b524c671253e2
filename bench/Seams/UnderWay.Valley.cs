/*
 * Begins dealings with neighbours, traders, families and the post, stops at a yield while an
 * answer, a payment or a reward is still outstanding, and then checks that it arrives. Many of
 * these answers come through callbacks or after a delay, so the scenarios let the game run or wait
 * for a condition before they read a result. Balances are often read just before a reward is
 * taken, which keeps income from the time between out of the sum. Selling also skips game time
 * ahead, so that a buyer is sure to turn up.
 */
using System.Numerics;
using QX.Vdk;
using QXFamily;
using Shopvane.Engine;
using Shopvane.LocalServices;
using static Shopvane.Bench.Hands;

namespace Shopvane.Bench;

internal static partial class UnderWay
{
    /// <summary>
    /// The same goods are used for the stall, the ship and the truck.
    /// </summary>
    private const string Goods = "Carrot_01";

    /// <summary>Seconds after which even goods that no neighbour wants are sold.</summary>
    private const int UntilTheHarbourBuys = 3 * 86400;

    /// <summary>
    /// Asks for the instance at each use, so the code after a yield doesn't hold on to an older
    /// one.
    /// </summary>
    private static SeafarerManager_New Market => SeafarerManager_New.Instance!;

    /// <summary>An order was turned down, and the next one takes a while.</summary>
    private static IEnumerable<string> Offer(Hands player)
    {
        player.GoToTheFarm();
        OrderboardMerchantComponent._Instance!.DismissOffer(0);
        yield return "";
        player.GoToTheFarm();
        // No order at all may still be in the waiting state, not just the one that took the place
        // of the first.
        Must(!OrderboardMerchantComponent._Instance!.GetOffers().Any(static offer => offer.state == "wait"), "The next order does not come");
    }

    /// <summary>The salesman has got what he wished for, but the player hasn't taken the reward yet.</summary>
    private static IEnumerable<string> Salesman(Hands player)
    {
        const string Id = "TravelingSalesman_01";
        player.GoToTheFarm();
        var order = MerchantManager.Instance!.GetActiveTrollOrder(Id, createNewIfNeeded: true)!;
        // Kept from the order as it was before the yield, so that the payment can be compared with
        // what was promised.
        var reward = order.reward!["xp"];
        foreach (var (item, need) in order.cost!)
            Have(item, need);
        // The touch comes after the wished goods have been provided, so that the salesman can be
        // given them in his dialog.
        SceneObject.FindFirst<TrollMerchantBehavior>()!.OnTouch(new WQTapEvent(null));
        player.Game.Run(3f);
        // The new goods may have finished something else, and the window about that covers the salesman's.
        if (WQUIManager.Instance!.GetOpenDialogs()[^1].Get<TrollMerchantDialog>() is null)
        {
            player.CloseWindows();
            SceneObject.FindFirst<TrollMerchantBehavior>()!.OnTouch(new WQTapEvent(null));
        }
        player.Game.Tap("Salesman(Clone)/Hand");
        player.Game.WaitFor("SalesmanPays(Clone)");
        yield return "";
        player.GoToTheFarm();
        // Read after the yield and before the reward is taken. If the reward was already paid in
        // between, nothing more comes now and the check below finds 0 instead of the promised
        // amount.
        var before = Count("xp");
        SceneObject.FindFirst<TrollMerchantBehavior>()!.OnTouch(new WQTapEvent(null));
        player.Game.WaitFor("SalesmanPays(Clone)").Get<TrollMerchantCollectDialog>()!.OnTake();
        player.Game.Run(4f);
        Must(Count("xp") == before + reward, $"{Count("xp") - before} of {reward} experience have come");
    }

    private static IEnumerable<string> Lot(Hands player)
    {
        var price = ItemManager.Instance!.GetItem(Goods)!.offerPrice;
        player.GoToTheFarm();
        // The list of lots has to be fetched before its first place can be used for the sale.
        Look();
        Have(Goods, 8);
        // Counted after the goods are provided but before they go on the stall: from 20, exactly
        // 12 must be left. Goods that returned to the player although the lot was sold would show
        // up here.
        var before = Count(Goods);
        Market.Sell(Market.Mine[0], Goods, 8, price, static isAccepted => Must(isAccepted, "The stall takes nothing"));
        yield return "";
        // Three days, or 259,200 seconds, after which the lot is sold even if no neighbour wants
        // it.
        player.Game.Skip(UntilTheHarbourBuys);
        player.GoToTheFarm();
        Look();
        Must(Market.Mine[0].status == SeafarerOfferStatus.STATUS_SOLD && Count(Goods) == before - 8, $"The lot is {Market.Mine[0].status}");
        var coins = Count("coin");
        Market.Collect(Market.Mine[0], Vector3.Zero, static () => { });
        player.Game.Run(4f);
        // The whole lot is paid at the price set before the yield: 8 pieces at 7 make 56 coins,
        // neither more nor less.
        Must(Count("coin") == coins + 8 * price, $"{Count("coin") - coins} are paid instead of {8 * price}");

        // Asks for the player's own lots and lets a second pass, so that the answer is in before
        // Mine is read.
        void Look()
        {
            Market.Request_GetMine(static _ => { });
            player.Game.Run(1f);
        }
    }

    private static IEnumerable<string> Ship(Hands player)
    {
        // Index 0 is the place aboard, and the same place is looked at and collected from after
        // the yield.
        var cargo = new SeafarerOffer { itemId = Goods, amount = 2, price = ItemManager.Instance!.GetItem(Goods)!.offerPrice, index = 0 };
        Must(CargoBook.Instance!.PutUp(cargo), "It takes nothing aboard");
        yield return "";
        player.Game.Skip(UntilTheHarbourBuys);
        player.Game.Run(1f);
        Must(CargoBook.Instance!.Places()[0].status == SeafarerOfferStatus.STATUS_SOLD, $"The cargo is {CargoBook.Instance.Places()[0].status}");
        // Collect itself tells whether the payment worked; the coins are not counted here.
        Must(CargoBook.Instance.Collect(0), "It is not paid");
    }

    private static IEnumerable<string> Truck(Hands player)
    {
        player.GoToTheFarm();
        // The state is null until the truck is known, and nothing can be sent before that.
        player.Game.WaitFor(static () => ZaduZorudManager.Instance!.State is not null, "There is no truck", 30f);
        Have(Goods, 10);
        var before = Count(Goods);
        ZaduZorudManager.Instance!.SendOutgoingPackages([new ZaduZorudPackage { itemId = Goods, amount = 10 }]);
        // The goods must leave the player at the moment of sending and not only on return: 10 held
        // before means 0 now.
        Must(Count(Goods) == before - 10, "Nothing is loaded");
        yield return "";
        player.GoToTheFarm();
        // A missing state doesn't match the pattern either, so the wait covers both a truck that
        // isn't known yet and one that is still empty.
        player.Game.WaitFor(static () => ZaduZorudManager.Instance!.State is { incoming.Count: > 0 }, "Nothing comes back", 30f);
    }

    private static IEnumerable<string> Gift(Hands player)
    {
        var gifts = FacebookGiftingManager.Instance!;
        // The id "seam" marks this gift, so that only it is accepted after the yield and gifts
        // from elsewhere don't spoil the count of exactly 2.
        gifts.Receive([new SocialRequest("seam", "1002", "", new OrderedMap { ["type"] = "gift", ["count"] = "2" }, 1)], static _ => { });
        yield return "";
        gifts = FacebookGiftingManager.Instance!;
        // Read after the yield, just before accepting, so seeds gained in between are left out.
        var seeds = Count("speedseed");
        gifts.AcceptGifts([.. gifts.GiftsToAccept.Where(static gift => gift.requestId == "seam")], Vector3.Zero);
        Must(Count("speedseed") == seeds + 2, $"{Count("speedseed") - seeds} seeds have come");
    }

    private static IEnumerable<string> Letter(Hands player)
    {
        const string Words = "Thank you!";
        LocalMail.Post(Words, new Currency.Item { key = "key", amount = 3 });
        yield return "";
        var gems = Count("key");
        // The letter is recognised by its text, since the object posted before the yield isn't
        // kept.
        var letter = LocalMail.Letters.Find(static one => one.desc == Words) ?? throw new JourneyException("It is lost");
        LocalMail.Open(letter, Vector3.Zero);
        // Opened a second time on purpose: the 3 gems must come only once, and 6 would fail the
        // check below.
        LocalMail.Open(letter, Vector3.Zero);
        Must(Count("key") == gems + 3, $"{Count("key") - gems} gems have come");
    }

    private static IEnumerable<string> Invitation(Hands player)
    {
        player.GoToTheFarm();
        // An account is needed before the friends window is used to send an invitation.
        JourneySteps.All["account"]("Ann");
        player.Game.Run(5f);
        HudEntry.Find("Friends", HudPlace.Farm).Choose();
        player.Game.Tap("Friends(Clone)/Cards/Card(Clone)");
        player.Game.Tap("Invitation/Send");
        player.Game.WaitFor("InviteFriends(Clone)/People");
        player.Game.Run(2f);
        player.Game.Tap("InviteFriends(Clone)/Send");
        yield return "";
        player.GoToTheFarm();
        HudEntry.Find("Friends", HudPlace.Farm).Choose();
        player.Game.Tap("Friends(Clone)/Cards/Card(Clone)");
        // Goes for the reward of the first invited friend, which is what the invitation sent
        // before the yield should have led to.
        player.Game.Tap("FindFriends(Clone)/First/Collect");
    }

    private static IEnumerable<string> RedPacket(Hands player)
    {
        const string News = "Market_HUD(Clone)/Packet/Move/News";
        RedPacketPost.Send(0);
        yield return "";
        // Tries for up to 120 seconds of unscaled time and ends early once no packet is waiting. A
        // round with no packet announced, or with a window in the way, just goes back to the
        // market and lets 3 more seconds pass.
        for (var end = Clock.UnscaledTime + 120f; Clock.UnscaledTime < end && RedPacketPost.NextGems is not null;)
        {
            player.GoToTheMarket();
            player.Game.Run(3f);
            if (RedPacketNews.Current is null || WQUIManager.Instance!.HasOpenWindow)
                continue;
            // The strip in the market disappears after a minute, but the packet still lies in the town square then.
            if (player.Game.Find(News) is not null)
                player.Game.Tap(News);
            else
                TownSquare.OnRush();
            player.Game.WaitFor("OpenRedPacket(Clone)");
            player.Game.Run(1f);
            player.Game.Tap("OpenRedPacket(Clone)/Seal");
            player.Game.WaitFor("RedPacketList(Clone)");
        }
        player.GoToTheMarket();
        // Running out of time ends the loop as well, so only this check tells whether the packet
        // was really opened.
        Must(RedPacketPost.NextGems is null, "It still waits");
    }

    private static IEnumerable<string> FamilyTask(Hands player)
    {
        // The family is founded through the game server, so the connection has to stand first.
        player.Game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        FamilyCreatePanel.TrySendCreation("Clovers");
        // Waits for the tasks as well as the family, because the first task is used right below.
        player.Game.WaitFor(static () => FamilyInfoMgr.Instance is { HasFamily: true, mFamilyTask.Count: > 0 }, "No family takes the player");
        FamilyHandIn.Send(FamilyInfoMgr.Instance.mFamilyTask[0], "coin", 1, null);
        yield return "";
        // The family must be in the book at once, while the news of it may take up to 30 seconds
        // to reach the player.
        Must(FamilyBook.Instance!.Own is not null, "The family is lost");
        player.Game.WaitFor(static () => FamilyInfoMgr.Instance.HasFamily, "Nobody tells of the family", 30f);
    }

    private static IEnumerable<string> AllianceRequest(Hands player)
    {
        player.GoToTheFarm();
        // Stays null until the answer comes, so the wait below covers both no answer and an empty
        // list.
        List<AllianceInfo>? open = null;
        // The neighbours found their alliances while the game runs. Browsing before that could
        // bring an empty list.
        player.Game.WaitFor(static () => StandIns.Guilds.GuildIdOf($"{Valley.Alliances[0].Members[0]}") is not null, "No neighbour has founded anything", 30f);
        AllianceManager.BrowseByKnights(0, 20, (_, found) => open = found);
        player.Game.WaitFor(() => open is { Count: > 0 }, "There is no alliance to join");
        // An open alliance lets the player in without waiting for an invitation. First throws if
        // none of those found is open.
        var chosen = open!.First(static one => one.InviteStatus == QX.Vdk.GuildsModelV2.GuildInviteStatus.OPEN);
        GuildsV2.Pending.PostRequestOrInvite(chosen.Id, null, static _ => AllianceManager.Refresh(null));
        player.Game.WaitFor(static () => AllianceChatManager.Conversation is not null, "The player has not joined");
        // The request goes into the alliance's conversation, so it can only be sent after the
        // player has joined.
        AllianceKnightsManager.Request(AllianceChatManager.Conversation!);
        yield return "";
        player.GoToTheFarm();
        // One helper or more will do, unlike in Helper, where exactly one is received directly.
        player.Game.WaitFor(static () => HeroManager.Instance!.VisitingHeroes.Count > 0, "Nobody comes to help", 30f);
    }

    private static IEnumerable<string> WonPrize(Hands player)
    {
        // The text holds the number of the ranking and, after the bar, a 1. It stands in for the
        // message that tells the player of a prize.
        NotifyManager.Instance.Add(new FmMessage(0, 1, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.MARKETSELL}|1"));
        yield return "";
        var gems = Count("key");
        var panel = WQUIManager.Instance!.OpenCustomDialog<RankAwardPanle>()!;
        // Takes the first award that is kept. An empty list means that the prize didn't outlast
        // the yield.
        panel.Setup(RankAward.All.FirstOrDefault() ?? throw new JourneyException("It is lost"));
        panel.OnCollect();
        player.Game.Run(4f);
        // Only asks for more gems than just before collecting, as the size of the prize isn't
        // fixed here.
        Must(Count("key") > gems, "It brings nothing");
    }
}
