namespace Shopvane;

/// <summary>Buying, selling, collecting and renting.</summary>
public abstract partial class TradeMarket
{
    private const string Achievements = "Achievements", Trade = "TradePurchase", Selling = "TradeSell", Renting = "TradeRentOfferCell";
    private const string FirstRent = "given_seafarerFreeSlot";

    public bool IsPending(SeafarerOffer offer) => pending.Contains(KeyOf(offer)) || unheard.Exists(wish => KeyOf(wish) == KeyOf(offer));

    /// <summary>Buys a whole lot, if there is room for it. Gems can replace missing coins.</summary>
    /// <param name="offer">Its status tells afterwards how it went.</param>
    /// <param name="tab">The tab where it was found, for quests.</param>
    /// <param name="place">Where the goods fly from.</param>
    /// <param name="changed">Called when the purchase begins and when it is over.</param>
    public void Buy(SeafarerOffer offer, string tab, Vector3 place, Action changed)
    {
        if (!IsOnSale() || offer.Item?.locked() == true || InventoryHelper.Currency is not { } purse)
            return;
        var room = FarmStorageManager.CheckForOverflow(offer.itemId, offer.amount);
        if (!room.success)
        {
            FarmStorageManager.TellOfNoRoom(room);
            return;
        }
        KeyValuePair<string, int>[] cost = [new(offer.costItem, offer.Total)];
        if (!MissingItems.Check(purse, cost, price => MissingItems.Buy(purse, cost, price, Trade, "seafarer", IsOnSale, Order)))
            return;
        LargeSum.Ask(offer.costItem, offer.Total, () =>
        {
            if (!IsOnSale() || purse.GetCount(offer.costItem) < offer.Total)
                return;
            purse.Remove(offer.costItem, offer.Total, Trade);
            Order();
        });

        bool IsOnSale() => offer.status == SeafarerOfferStatus.STATUS_SELLING && offer.IsSound && !IsPending(offer);

        void Order()
        {
            // The goods are paid for: if the game ends before the answer comes, the next start brings them.
            InventoryHelper.Promise(offer.itemId, offer.amount);
            Request(
                offer, changed, Deliver, Refund, Refund,
                "type={0}&seller={1}&index={2}&id={3}", (int)MessageCode.TYPE_BUYITEM, offer.seller, offer.index, offer.id);
        }

        void Deliver(string text)
        {
            if (Json.ReadMap(text) is { } answer && SavedValue.Read(answer, "error", "") is { Length: > 0 } refusal)
            {
                offer.status = SeafarerOfferStatus.STATUS_SOLD;
                Refund(refusal);
                return;
            }
            InventoryHelper.KeepPromise(offer.itemId, offer.amount);
            (offer.status, offer.buyer) = (SeafarerOfferStatus.STATUS_SOLD, $"{SocialNet.UserID}");
            Prizes.Give(offer.itemId, offer.amount, "SeaTrading", place);
            buyQueue.Add($"{WQTime.CurrentUnix()}");
            InventoryHelper.Flags?.Add("boughtAtSeaTrading", offer.amount, Achievements);
            InventoryHelper.Flags?.Add("boughtAtSeaTrading" + offer.itemId, offer.amount, Achievements);
            WQGameNotifications.RaiseTradingBuyItem(tab, offer.itemId);
            TellSeller(offer);
        }

        void Refund(string problem)
        {
            InventoryHelper.KeepPromise(offer.itemId, offer.amount);
            purse.Add(offer.costItem, offer.Total, Trade, allowMaxOverflow: true);
            Tell(problem);
        }
    }

    /// <summary>Puts goods on sale at a free place of the player's stall.</summary>
    /// <param name="done">Called with whether they were accepted.</param>
    public void Sell(SeafarerOffer place, string item, int amount, int price, Action<bool> done)
    {
        if (place.status != SeafarerOfferStatus.STATUS_AVALIABLE || IsPending(place))
            return;
        if (InventoryHelper.Currency is not { } purse || amount < 1 || purse.GetCount(item) < amount)
            return;
        var offer = new SeafarerOffer
        {
            id = Rng.StrongId(), itemId = item, amount = amount, price = price, seller = $"{SocialNet.UserID}", createdAt = WQTime.CurrentUnix(),
            voyage = place.voyage, index = place.index, autobuyTime = place.autobuyTime, status = SeafarerOfferStatus.STATUS_SELLING,
        };
        purse.Remove(item, amount, Selling);
        RequestChange(place, offer, static () => { }, text =>
        {
            var isAccepted = Number(text) != 0;
            Finish(offer, isAccepted);
            if (!isAccepted)
            {
                // The places that the player sees may be out of date.
                Request_GetMine(static _ => { });
                Refuse(VLoc.T("Dialogs", "Trade_NotTaken") ?? "");
                return;
            }
            Mine[offer.index] = offer;
            WQGameNotifications.RaiseTradingSellItem(item, amount);
            done(true);
        }, Refuse, "type={0}&json={1}", (int)MessageCode.TYPE_SELL, offer.ToJson());

        void Refuse(string problem)
        {
            Tell(problem);
            done(false);
        }
    }

    /// <summary>Fetches the money for what was sold.</summary>
    public void Collect(SeafarerOffer offer, Vector3 place, Action changed)
    {
        if (offer.status != SeafarerOfferStatus.STATUS_SOLD || IsPending(offer))
            return;
        RequestChange(
            offer, offer, changed, text => Finish(offer, text == "success", place), Tell,
            "type={0}&index={1}", (int)MessageCode.TYPE_RECEIVE_SOLD, offer.index);
    }

    /// <summary>Fetches the money for everything that was sold. It flies out of the given object.</summary>
    public void CollectAll(SceneObject place)
    {
        var from = place.Position;
        foreach (var offer in Mine.ToList())
            Collect(offer, from, static () => { });
    }

    /// <summary>The price for renting this many places at once.</summary>
    public static int RentCost(int places)
    {
        int price = WQProtoDatabase.GetSetting("SeafaringSlotRentalPrice");
        float off = WQProtoDatabase.GetSetting("SeafaringSlotRentAllDiscount");
        return places > 1 ? Math.Max(1, (int)(places * price * (1f - Math.Clamp(off, 0f, 1f)))) : price;
    }

    /// <summary>Whether a place is free to rent: the boat's first one costs nothing once, to try it.</summary>
    public bool IsGift(SeafarerOffer place) =>
        place.voyage > 0 && InventoryHelper.GetFlag(FirstRent) == 0 && Mine.Find(static one => one.status == SeafarerOfferStatus.STATUS_DELETED) == place;

    /// <summary>Rents locked places for some days, or rented ones for longer. If the market refuses a place, its price is paid back.</summary>
    public void Rent(IReadOnlyCollection<SeafarerOffer> places, Action changed)
    {
        if (places.Count == 1 && places.First() is var gift && IsGift(gift))
        {
            if (!IsPending(gift))
                Rent(gift, 0, changed);
            return;
        }
        var price = RentCost(places.Count);
        GemPurchase.Offer(price, "Trade", "rent", Renting, () => places.All(CanBeRented), () =>
        {
            var rest = price;
            foreach (var (i, place) in places.Index())
            {
                var share = rest / (places.Count - i);
                rest -= share;
                Rent(place, share, changed);
            }
        });

        bool CanBeRented(SeafarerOffer place) => (place.status == SeafarerOfferStatus.STATUS_DELETED || place.autobuyTime > 0) && !IsPending(place);
    }

    /// <summary>Tells a friend who plays the game that the lot was sold, even while the friend is away.</summary>
    private static void TellSeller(SeafarerOffer lot)
    {
        if (SavedValue.Read(WQVRuntime.Values, "SeafaringPushNotifDisabled", false) || !QXMiSocial.AppFriends.TryGetValue(lot.seller, out var seller))
            return;
        var goods = lot.Item!.GetItemNameToken(lot.amount);
        var news = VLoc.T2("App", "seafarer_notif", "friendName", GameRegister.getPlayerName(), "itemName", goods) ?? "";
        NotificationManager.PushNotification(seller.Qid, NotificationManager.SEAFARER_NOTIF_EVENT_ID, news, "trading", lot.itemId);
    }

    private void Rent(SeafarerOffer place, int paid, Action changed)
    {
        var wish = new SeafarerOffer
        {
            id = place.id, seller = place.seller, index = place.index, autobuyTime = place.autobuyTime, status = SeafarerOfferStatus.STATUS_DELETED,
            itemId = InventoryHelper.HardCurrency, amount = paid,
        };
        RequestChange(place, wish, changed, text =>
        {
            var rented = SeafarerOffer.LoadFromJson(text) is { autobuyTime: > 0 } answer ? answer : null;
            Finish(wish, rented is not null);
            if (rented is null)
                Tell(VLoc.T("Dialogs", "Trade_NotForRent") ?? "");
            else
            {
                Mine[place.index] = rented;
                RemindOfRent();
            }
        }, Tell, "type={0}&index={1}", (int)MessageCode.TYPE_GET_RENT, place.index);
    }

    private static string KeyOf(SeafarerOffer offer) => $"{offer.seller}/{offer.index}/{offer.id}";

    private static void Tell(string problem) => ToasterHelper.ShowInfoToaster(problem, 2f);

    private void Request(
        SeafarerOffer offer, Action changed, Action<string> done, Action<string> failed, Action<string> lost, string form, params object[] args)
    {
        var key = KeyOf(offer);
        pending.Add(key);
        changed();
        Send(Then(done), Then(failed), Then(lost), form, args);

        Action<string> Then(Action<string> next) => text =>
        {
            // An answer that comes a second time is ignored.
            if (!pending.Remove(key))
                return;
            next(text);
            changed();
            WQGameManager.RequestSaveUserBlob();
        };
    }

    /// <summary>
    /// Asks for a change at one of the player's places. If the answer gets lost, the place itself tells what has
    /// happened, as soon as the market can be reached again.
    /// </summary>
    /// <param name="wish">The change that is asked for, as <see cref="unheard"/> keeps it.</param>
    private void RequestChange(
        SeafarerOffer place, SeafarerOffer wish, Action changed, Action<string> done, Action<string> failed, string form, params object[] args)
    {
        unheard.Add(wish);
        Request(place, changed, done, problem =>
        {
            Finish(wish, isDone: false);
            failed(problem);
        }, problem =>
        {
            failed(problem);
            StartRoutine(AskUntilHeard());
        }, form, args);
    }

    private IEnumerator AskUntilHeard()
    {
        while (unheard.Count > 0)
        {
            Request_GetMine(static _ => { });
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        }
    }

    /// <summary>Sees from the place whether the market has made a change.</summary>
    private void Settle(SeafarerOffer wish)
    {
        if (!unheard.Contains(wish) || Mine.Find(place => place.index == wish.index) is not { } place)
            return;
        var isDone = wish.status switch
        {
            SeafarerOfferStatus.STATUS_SOLD => place.status != SeafarerOfferStatus.STATUS_SOLD || place.id != wish.id,
            SeafarerOfferStatus.STATUS_SELLING => place.id == wish.id,
            _ => place.autobuyTime > wish.autobuyTime,
        };
        if (SavedValue.Read(WQVRuntime.Values, "LogTradingOutOfSync", false))
            QXDebug.SplunkLog("", "tradingOutOfSync", $"isServerSide={isDone}&offer0ItemId={wish.itemId}&offer0Status={wish.status}&offer0Id={wish.id}");
        Finish(wish, isDone);
    }

    /// <summary>
    /// Hands out the money for a sold lot, or gives back what the player paid or handed over in vain. It does so once, however often it is called.
    /// </summary>
    /// <param name="from">Where the money flies from.</param>
    private void Finish(SeafarerOffer wish, bool isDone, Vector3 from = default)
    {
        if (!unheard.Remove(wish))
            return;
        switch (wish.status, isDone)
        {
            case (SeafarerOfferStatus.STATUS_SELLING, false):
                InventoryHelper.Currency?.Add(wish.itemId, wish.amount, Selling, allowMaxOverflow: true);
                break;
            case (SeafarerOfferStatus.STATUS_DELETED, false):
                InventoryHelper.Currency?.Add(wish.itemId, wish.amount, Renting, allowMaxOverflow: true);
                break;
            case (SeafarerOfferStatus.STATUS_DELETED, true) when wish.amount == 0:
                InventoryHelper.SetFlag(FirstRent, 1);
                break;
            case (SeafarerOfferStatus.STATUS_SOLD, true):
                Prizes.Give(wish.costItem, wish.Total, "SeaTrading", from);
                InventoryHelper.Flags?.Add("earnedFromSeatrading", wish.Total, Achievements);
                InventoryHelper.Flags?.Add("salesAtSeatrading", 1, Achievements);
                InventoryHelper.Flags?.Add("soldAtSeatrading", wish.amount, Achievements);
                wish.status = SeafarerOfferStatus.STATUS_AVALIABLE;
                wish.LockIfOver();
                WQGameNotifications.RaiseTradingCollectSale(wish.itemId, wish.amount);
                break;
        }
    }
}
