namespace Shopvane;

/// <summary>Buying, selling, collecting and renting.</summary>
public abstract partial class TradeMarket
{
    private const string Achievements = "Achievements", Trade = "TradePurchase", FirstRent = "given_seafarerFreeSlot";

    public bool IsPending(SeafarerOffer offer) => pending.Contains(KeyOf(offer));

    /// <summary>Buys a whole lot, if there is room for it. Missing coins can be had for gems.</summary>
    /// <param name="offer">Tells by its status how it went.</param>
    /// <param name="tab">Where it was found, for quests.</param>
    /// <param name="place">From where the goods fly.</param>
    /// <param name="changed">Runs when it begins and when it is over.</param>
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

        void Order() => Request(offer, changed, text =>
        {
            InventoryHelper.KeepPromise(offer.itemId, offer.amount);
            if (Json.ReadMap(text) is { } answer && SavedValue.Read(answer, "error", "") is { Length: > 0 } refusal)
            {
                offer.status = SeafarerOfferStatus.STATUS_SOLD;
                Refund(refusal);
                return;
            }
            (offer.status, offer.buyer) = (SeafarerOfferStatus.STATUS_SOLD, $"{SocialNet.UserID}");
            Prizes.Give(offer.itemId, offer.amount, "SeaTrading", place);
            buyQueue.Add($"{WQTime.CurrentUnix()}");
            InventoryHelper.Flags?.Add("boughtAtSeaTrading", offer.amount, Achievements);
            InventoryHelper.Flags?.Add("boughtAtSeaTrading" + offer.itemId, offer.amount, Achievements);
            WQGameNotifications.RaiseTradingBuyItem(tab, offer.itemId);
        }, problem =>
        {
            InventoryHelper.KeepPromise(offer.itemId, offer.amount);
            Refund(problem);
        }, offer.itemId, offer.amount, "type={0}&seller={1}&index={2}&id={3}", (int)MessageCode.TYPE_BUYITEM, offer.seller, offer.index, offer.id);

        void Refund(string problem)
        {
            purse.Add(offer.costItem, offer.Total, Trade, true);
            Tell(problem);
        }
    }

    /// <summary>Puts goods on sale at a free place of the own stall.</summary>
    /// <param name="done">Gets whether they were accepted.</param>
    public void Sell(SeafarerOffer place, string item, int amount, int price, Action<bool> done)
    {
        if (place.status != SeafarerOfferStatus.STATUS_AVALIABLE || IsPending(place))
            return;
        if (InventoryHelper.Currency is not { } purse || amount < 1 || purse.GetCount(item) < amount)
            return;
        var offer = new SeafarerOffer
        {
            id = Rng.StrongId(), itemId = item, amount = amount, price = price, seller = $"{SocialNet.UserID}", createdAt = WQTime.CurrentUnix(),
            voyage = place.voyage, index = place.index, autobuyTime = place.autobuyTime,
        };
        purse.Remove(item, amount, "TradeSell");
        Request(place, static () => { }, text =>
        {
            if (Number(text) == 0)
            {
                // What the player sees of the places may be out of date.
                Request_GetMine(static _ => { });
                GiveBack(VLoc.T("Dialogs", "Trade_NotTaken") ?? "");
                return;
            }
            offer.status = SeafarerOfferStatus.STATUS_SELLING;
            Mine[offer.index] = offer;
            WQGameNotifications.RaiseTradingSellItem(item, amount);
            done(true);
        }, GiveBack, "", 0, "type={0}&json={1}", (int)MessageCode.TYPE_SELL, offer.ToJson());

        void GiveBack(string problem)
        {
            purse.Add(item, amount, "TradeSell", true);
            Tell(problem);
            done(false);
        }
    }

    /// <summary>Fetches the money for what was sold.</summary>
    public void Collect(SeafarerOffer offer, Vector3 place, Action changed)
    {
        if (offer.status != SeafarerOfferStatus.STATUS_SOLD || IsPending(offer))
            return;
        var coins = offer.Total;
        Request(offer, changed, text =>
        {
            InventoryHelper.KeepPromise(offer.costItem, coins);
            if (text != "success")
                return;
            Prizes.Give(offer.costItem, coins, "SeaTrading", place);
            InventoryHelper.Flags?.Add("earnedFromSeatrading", coins, Achievements);
            InventoryHelper.Flags?.Add("salesAtSeatrading", 1, Achievements);
            InventoryHelper.Flags?.Add("soldAtSeatrading", offer.amount, Achievements);
            offer.status = SeafarerOfferStatus.STATUS_AVALIABLE;
            offer.LockIfOver();
            WQGameNotifications.RaiseTradingCollectSale(offer.itemId, offer.amount);
        }, problem =>
        {
            InventoryHelper.KeepPromise(offer.costItem, coins);
            Tell(problem);
        }, offer.costItem, coins, "type={0}&index={1}", (int)MessageCode.TYPE_RECEIVE_SOLD, offer.index);
    }

    /// <summary>What it costs to rent so many places at once.</summary>
    public static int RentCost(int places)
    {
        int price = WQProtoDatabase.GetSetting("SeafaringSlotRentalPrice");
        float off = WQProtoDatabase.GetSetting("SeafaringSlotRentAllDiscount");
        return places > 1 ? Math.Max(1, (int)(places * price * (1f - Math.Clamp(off, 0f, 1f)))) : price;
    }

    /// <summary>The boat's first rented place costs nothing once, to try it.</summary>
    public bool IsGift(SeafarerOffer place) =>
        place.voyage > 0 && InventoryHelper.GetFlag(FirstRent) == 0 && Mine.Find(static one => one.status == SeafarerOfferStatus.STATUS_DELETED) == place;

    /// <summary>Locked places for some days, or rented ones for longer. What the market refuses is paid back.</summary>
    public void Rent(IReadOnlyCollection<SeafarerOffer> places, Action changed)
    {
        if (places.Count == 1 && places.First() is var gift && IsGift(gift))
        {
            if (!IsPending(gift))
                Rent(gift, 0, changed);
            return;
        }
        var price = RentCost(places.Count);
        GemPurchase.Offer(price, "Trade", "rent", "TradeRentOfferCell", () => places.All(CanBeRented), () =>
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

    private void Rent(SeafarerOffer place, int paid, Action changed)
    {
        Request(place, changed, text =>
        {
            if (SeafarerOffer.LoadFromJson(text) is not { autobuyTime: > 0 } rented)
                GiveBack(VLoc.T("Dialogs", "Trade_NotForRent") ?? "");
            else
            {
                (place.status, place.autobuyTime) = (rented.status, rented.autobuyTime);
                if (paid == 0)
                    InventoryHelper.SetFlag(FirstRent, 1);
                RemindOfRent();
            }
        }, GiveBack, "", 0, "type={0}&index={1}", (int)MessageCode.TYPE_GET_RENT, place.index);

        void GiveBack(string problem)
        {
            InventoryHelper.Currency?.Add(InventoryHelper.HardCurrency, paid, "TradeRentOfferCell", true);
            Tell(problem);
        }
    }

    /// <summary>Some time before the first rent runs out.</summary>
    private void RemindOfRent()
    {
        var reminder = "Rental_Slot_Expire" + Logic;
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Others, reminder);
        var firstEnd = Mine.Select(static place => place.autobuyTime).Where(static end => end > 0).DefaultIfEmpty().Min();
        var time = firstEnd - WQProtoDatabase.GetSetting("SeafaringSlotRenewAtSeconds");
        if (time <= WQTime.CurrentUnix())
            return;
        var text = VLoc.T("App", "tradeSlotExpiringSoon") ?? "";
        NotificationManager.Instance?.AddLocalNotification(NotificationSubtype.Others, 3, reminder, text, time, NotificationAggregation.None, "");
    }

    private static string KeyOf(SeafarerOffer offer) => $"{offer.seller}/{offer.index}/{offer.id}";

    private static void Tell(string problem) => ToasterHelper.ShowInfoToaster(problem, 2f);

    /// <param name="promised">Is the player's if the game ends before the answer; empty for nothing.</param>
    private void Request(
        SeafarerOffer offer, Action changed, Action<string> done, Action<string> failed,
        string promised, int amount, string form, params object[] args)
    {
        var key = KeyOf(offer);
        pending.Add(key);
        if (amount > 0)
            InventoryHelper.Promise(promised, amount);
        changed();
        Send(text => Settle(done, text), problem => Settle(failed, problem), form, args);

        void Settle(Action<string> next, string text)
        {
            pending.Remove(key);
            next(text);
            changed();
            WQGameManager.RequestSaveUserBlob();
        }
    }
}
