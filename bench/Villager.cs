/*
 * Plays one session through the game's own windows and buttons, starting at the market, moving to
 * the farm and ending at the market again. LookAround sets the order; Go opens an entry of the HUD
 * and Touch a thing in the scene, and both hand the visit to Do, which clears windows around it
 * and turns a JourneyException into a note. Inside a visit, Press taps only what can be used at
 * that moment, so its result decides whether the next step makes sense. Counts and notes stay in
 * two dictionaries for as long as the object lives, and Describe prints them.
 */
using QX.Vdk;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>
/// What a diligent player does in the valley, once a session: letters, gifts, friends, trade, adventures, families, events and a little luck.
/// Everything is opened and tapped as a player does it; what is not open yet, or has nothing to offer, is left alone.
/// </summary>
internal sealed class Villager(GameDriver game)
{
    /// <summary>
    /// These are limits to be exceeded, not reached: 12 of a crop are kept and 13 may be sold.
    /// GemsKept is multiplied where it is used, so the cart needs more than 60 and the raffle more
    /// than 40.
    /// </summary>
    private const int GemsKept = 20, CropsKept = 12, Places = 5, CardsInView = 8, CoinsKept = 3000;

    private readonly Shopkeeper shopkeeper = new(game);
    private readonly Dictionary<string, int> done = [];
    /// <summary>
    /// Holds the last failure under each name; a later success doesn't remove it.
    /// </summary>
    private readonly Dictionary<string, string> missed = [];

    /// <summary>How often each thing was done.</summary>
    public string Describe() =>
        string.Join(", ", done.OrderBy(static one => one.Key).Select(static one => $"{one.Key} {one.Value}"))
        + string.Concat(missed.Select(static one => $"\n  missed {one.Key}: {one.Value}"));

    /// <summary>
    /// The player must be at the market when this is called, or the Farm button isn't there to be
    /// tapped.
    /// </summary>
    public void LookAround()
    {
        // Also does early what most players only find later.
        HudEntry.KeepsAll = true;
        Go("Mail", ReadLetters);
        Go("Gift", CollectDay);
        Go("Gifts", LookAtCalendar);
        Go("Draw", DrawOnce, HudPlace.Market);
        Go("Finch", Shop);
        shopkeeper.CloseDialogs();
        // The change of place isn't wrapped in Do, so a JourneyException here reaches the caller
        // instead of becoming a note: nothing below works without the farm.
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/Market", 60f);
        game.Run(4f);
        SignIn();
        Do("money tree", WorkOnTree);
        Go("SeedGifts", ExchangeGifts);
        // Friends is opened twice because Do closes the windows in between. Both visits share one
        // name in the notes, so a failure of the second replaces that of the first.
        Go("Friends", MeetFriends);
        Go("Friends", VisitFriend);
        Go("Harbour", TradeAtStalls);
        Touch("Boat", () => Sell("TradeSell(Clone)/Place"));
        if (ZaduZorudManager.IsUnlocked)
        {
            Touch("Back_Forty_Truck_01", UnloadTruck);
            Touch("Back_Forty_Truck_01", SendTruck);
        }
        Do("adventures", Explore);
        Go("Family", HelpFamily);
        Go("Alliance", HelpAlliance);
        Go("Chat", Talk);
        Go("SmallAnimals", FeedSmallAnimals);
        Go("Wheel", TurnWheel);
        Go("Lottery", BuyTicket);
        Do("events", PlayEvent);
        shopkeeper.CloseDialogs();
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm", 60f);
        game.Run(2f);
    }

    private void Go(string entry, Action visit, HudPlace place = HudPlace.Farm)
    {
        var found = HudEntry.Find(entry, place);
        // An entry that is missing, unknown or not open yet is passed over without a note, so
        // missed lists only what was really tried.
        if (found is { IsKnown: true, IsOpen: true })
            Do(entry, () =>
            {
                found.Choose();
                visit();
            });
    }

    private void Touch(string thing, Action use)
    {
        if (game.Find(thing) is { } found)
            Do(thing, () =>
            {
                // The camera goes to the thing first, and the run gives it time to arrive before
                // the tap.
                WQRtsCameraController.Instance!.FocusAtLocation(found.Position, 0f, null, 1f);
                game.Run(2f);
                game.Tap(thing);
                use();
            });
    }

    /// <summary>Tries one of these things. Failures are only noted: it is no fault of the game if somebody walks past a button or a window opens.</summary>
    private void Do(string name, Action visit)
    {
        shopkeeper.CloseDialogs();
        try
        {
            visit();
        }
        catch (JourneyException e)
        {
            // Only the first line is kept, so that Describe prints one line for each miss. Other
            // exceptions are not caught.
            missed[name] = e.Message.Split('\n')[0];
        }
        // This is reached after a failure too, so the next visit doesn't start under a window that
        // this one left open.
        game.Run(1f);
        shopkeeper.CloseDialogs();
    }

    /// <summary>Taps a button if it can be seen and nothing has opened over it; false otherwise.</summary>
    private bool Press(string button, string? counts = null, float wait = 2f)
    {
        // Gives a window that the previous tap opened time to appear before the button is looked
        // for.
        game.Run(1f);
        // Only a Button that exists and is unusable is refused; an object without one may still be
        // tapped.
        if (game.Find(button) is not { } found || found.GetInChildren<Button>() is { IsUsable: false } || IsCovered(found))
            return false;
        game.Tap(button);
        game.Run(wait);
        // Counts the tap itself, whatever the game makes of it.
        if (counts is not null)
            done[counts] = done.GetValueOrDefault(counts) + 1;
        return true;
    }

    /// <summary>
    /// Takes the last open dialog that isn't marked IgnoreOpen. A button is free if its path begins
    /// with that dialog's path, or if there is no such dialog.
    /// </summary>
    private static bool IsCovered(SceneObject button) =>
        Array.FindLast(WQUIManager.Instance!.GetOpenDialogs(), static dialog => !dialog.IgnoreOpen) is { } top
        && !button.Path.StartsWith(top.Owner.Path, StringComparison.Ordinal);

    private void PressAll(string button, string counts)
    {
        // Press does the work in the condition, and the loop ends at its first false. The limit of
        // ten stops a button that stays usable after its tap from holding the session up forever.
        for (var left = 10; left > 0 && Press(button, counts); left--)
        {
        }
    }

    private void ReadLetters() => PressAll("Mail(Clone)/Take", "letters");

    private void CollectDay() => Press("DailyGift(Clone)/Take", "days signed in");

    private void LookAtCalendar() => PressAll("Welfare(Clone)/Take", "presents of the shop");

    private void DrawOnce()
    {
        // Each tap opens what the next one needs, hence the chain and the longer waits. Only the
        // first is counted, so one draw counts once.
        if (Press("TotalLuckDraw(Clone)/Pages/Common/Once", "draws", 4f) && Press("LuckDrawBook(Clone)", null, 4f))
            Press("LuckDrawResult(Clone)/OK");
    }

    /// <summary>Buys goods that can't be made, and only when there are gems to spare.</summary>
    private void Shop()
    {
        if (InventoryHelper.CountOf("key") > 3 * GemsKept && Press("Stores(Clone)/Window/Tabs/Goods"))
            Press("Stores(Clone)/Window/Goods/List/Cards/Card(Clone)/Gems", "goods from the cart");
    }

    private void SignIn()
    {
        // An account is passed only if none is remembered; otherwise null is. The answer is
        // ignored, and the run below gives the login time.
        if (WQLevelManager.CurLevel >= 7 && !SocialManager.IsConnected)
            QXMiSocial.Login(VDKSNID.QXXorb, LocalNetwork.IsRemembered ? null : new SocialAccount("ann", "ann", "Ann"), static _ => { });
        game.Run(2f);
    }

    private void WorkOnTree()
    {
        // Leaves if there is no tree or it has no state yet.
        if (WQLevelManager.CurLevel < MoneyTreeScript.UnLockLevel || MoneyTreeScript.instance is not { state: { } state } tree)
            return;
        if (state.state == MoneyTreeState.MT_STATE_MATURE)
        {
            tree.TryHarvest();
            game.Run(4f);
            done["coin crops"] = done.GetValueOrDefault("coin crops") + 1;
        }
        // Asked again rather than in an else, so a tree that went from mature to seed during the
        // harvest is sown in the same visit.
        if (state.state == MoneyTreeState.MT_STATE_SEED)
            tree.TrySeed();
        game.Run(4f);
    }

    private void ExchangeGifts()
    {
        Press("Thanks/Send", "rounds of seeds sent");
        PressAll("Gifts(Clone)/Accept", "seeds received");
    }

    private void MeetFriends()
    {
        if (!Press("Friends(Clone)/Cards/Card(Clone)") || !Press("FindFriends(Clone)/Tabs/Near"))
            return;
        Press("FindFriends(Clone)/Add", "friends made");
    }

    private void VisitFriend()
    {
        if (!Press($"Friends(Clone)/Cards/Card(Clone)/Visit#{Rng.Range(1, 4)}"))
            return;
        game.WaitFor("Visit_HUD(Clone)/Home", 60f);
        game.Run(4f);
        // Counted only once the HUD of the visit has appeared; a journey that fails before that
        // ends up in missed.
        done["visits"] = done.GetValueOrDefault("visits") + 1;
        Press("Visit_HUD(Clone)/Like", "likes");
        Press("Visit_HUD(Clone)/Pick", "crops of friends");
        if (MoneyTreeScript.instance is { state: { state: MoneyTreeState.MT_STATE_MATURE, canSteal: true } } tree)
        {
            tree.TrySteal();
            game.Run(8f);
            done["raids"] = done.GetValueOrDefault("raids") + 1;
        }
        shopkeeper.CloseDialogs();
        // The later steps of LookAround need the farm, so the visit has to end there.
        game.Tap("Visit_HUD(Clone)/Home");
        game.WaitFor("Farm_HUD(Clone)/Market", 60f);
        game.Run(3f);
    }

    private void TradeAtStalls()
    {
        if (InventoryHelper.CountOf("coin") > CoinsKept)
            Press("Community(Clone)/Buy", "bought at stalls");
        if (Press("Community(Clone)/Tabs/Mine"))
            Sell("Community(Clone)/Place");
    }

    /// <summary>Takes the money for what was sold, and fills the places with whatever there is too much of.</summary>
    private void Sell(string place)
    {
        // The number completes the button's name, from Place0 to Place4. If a tap opens no
        // TradeValut window, the loop just goes on to the next place.
        for (var i = 0; i < Places; i++)
            if (Press(place + i) && game.Find("TradeValut(Clone)") is not null)
            {
                var card = game.Find("TradeValut(Clone)/Goods") is { } goods ? Most(goods) : null;
                if (card is null || !Press("TradeValut(Clone)/" + card) || !Press("TradeValut(Clone)/Sale/Sell", "lots for sale"))
                {
                    // With nothing to spare here, the next place would offer no more, so the
                    // window is closed and the rest are left.
                    game.Strike(Key.Escape);
                    game.Run(1f);
                    return;
                }
            }
    }

    /// <summary>
    /// Looks at the first eight cards only. With stocks of 12, 13 and 40 the first is dropped and
    /// the third is chosen; if none is above 12 the result is null.
    /// </summary>
    private static string? Most(SceneObject goods) =>
        goods.GetAllInChildren<Button>().Take(CardsInView)
            .Select(static card => card.Owner.Name)
            .Where(static name => InventoryHelper.CountOf(name) > CropsKept)
            .MaxBy(InventoryHelper.CountOf);

    /// <summary>A truck that came back takes nothing until its parcels are unloaded.</summary>
    private void UnloadTruck()
    {
        const string Parcels = "ZaduZorudCongrats(Clone)/Parcels";
        game.Run(2f);
        // Looks for a parcel afresh in each round, and stops when none is found or the one found
        // can't be pressed.
        while (game.Find(Parcels)?.GetInChildren<ZaduZorudSendCell>() is { } parcel && Press($"{Parcels}/{parcel.Owner.Name}", "parcels unloaded"))
        {
        }
    }

    private void SendTruck()
    {
        // "is var" matches anything and only names the window's goods; Most decides. It is asked
        // again for the second crate, as the first may have changed the stock.
        for (var crates = 0; crates < 2; crates++)
            if (game.WaitFor("ZaduZorud(Clone)/Goods") is var goods && Most(goods) is { } good && Press("ZaduZorud(Clone)/" + good))
                Press("ZaduZorud(Clone)/Pack");
        Press("ZaduZorud(Clone)/Send", "trucks sent");
    }

    /// <summary>Collects the finds of every place, and sends out whoever is at home.</summary>
    private void Explore()
    {
        // Exploring needs a hand to choose, so one is hired first if there is none.
        if (HeroManager.Instance!.Heros.Count == 0)
            HireHand();
        // The list is fixed before the first touch, because the game runs on inside the loop and
        // the scene may change.
        foreach (var site in SceneObject.FindAll<RuinBehavior>().Where(static site => !LandExpansionManager.IsWild(site.Owner.Position)).ToList())
        {
            shopkeeper.CloseDialogs();
            site.OnTouch(new WQTapEvent(null));
            game.Run(3f);
            if (game.Find("FarmSceneCollect(Clone)") is { } finds)
            {
                // Taking one find runs the game, which may destroy others in this list; != notices
                // that, while a null pattern would not.
                foreach (var find in finds.GetAllInChildren<FarmSceneCollectReward>())
                    if (find != null && find.Owner.ActiveInHierarchy)
                        Press("FarmSceneCollect(Clone)/" + find.Owner.Name);
                done["finds collected"] = done.GetValueOrDefault("finds collected") + 1;
            }
            else if (game.Find("FarmScene(Clone)/Cards") is { } cards
                && cards.GetAllInChildren<FarmSceneFarmHandCell>().Find(static hand => hand.Owner.ActiveInHierarchy) is { } hand
                && Press("FarmScene(Clone)/Cards/" + hand.Owner.Name))
                Press("FarmScene(Clone)/Explore", "adventures");
        }
    }

    private void HireHand()
    {
        game.Tap("btn-hud-generalStore");
        if (Press("Market(Clone)/Window/Tabs/FarmHands") && Press("Market(Clone)/0000/Buy"))
            Press("PremiumPurchaseConfirm(Clone)/Buy", "farm hands hired", 5f);
    }

    private void HelpFamily()
    {
        // A family that was just asked ends the visit. Otherwise the hall must be open already for
        // the tabs below to exist.
        if (Press("Families(Clone)/Cards/Card(Clone)/Ask", "families asked", 5f) || game.Find("FamilyHall(Clone)") is null)
            return;
        if (Press("FamilyHall(Clone)/Tabs/Tasks"))
            PressAll("FamilyHall(Clone)/Tasks/Cards/Card(Clone)/HandIn", "goods for the family");
        if (Press("FamilyHall(Clone)/Tabs/Gifts"))
            PressAll("FamilyHall(Clone)/Gifts/Collect", "gifts of the family");
    }

    private void HelpAlliance()
    {
        game.Run(3f);
        if (!AllianceManager.InAlliance && Press("Alliances(Clone)/Browse/List/List/Cards/Card(Clone)/Join", "alliances joined", 4f))
            Press("AllianceBanner(Clone)/OK");
    }

    private void Talk()
    {
        if (!Press("TownSquare(Clone)/All/Row/Field"))
            return;
        // The words go to the field that was tapped above, so that tap has to succeed first.
        game.Type("Good morning everybody");
        Press("TownSquare(Clone)/All/Row/Send", "words in the square");
        if (Press("TownSquare(Clone)/All/Packet/Grab") && Press("OpenRedPacket(Clone)/Seal", "red packets"))
            Press("RedPacketList(Clone)/Thanks");
    }

    private void FeedSmallAnimals()
    {
        PressAll("LittleFarm(Clone)/hungerGroup", "small animals fed");
        // Leaves by the button, since the steps after this one start from the farm.
        Press("LittleFarm(Clone)/Home");
    }

    private void TurnWheel()
    {
        if (!Press("GameCenter(Clone)/Games/Wheel") || game.Find("SocialDailyBonus(Clone)/Wheel") is null)
            return;
        // The wheel is turned by a drag: the two other objects only serve as points to carry it
        // past. The long run lets it come to rest before Won is looked for.
        game.Grab("SocialDailyBonus(Clone)/Wheel");
        game.CarryTo("SocialDailyBonus(Clone)/Today/Chances");
        game.CarryTo("SocialDailyBonus(Clone)/Packs/3/Price");
        game.LetGo();
        game.Run(8f);
        Press("SocialDailyBonus(Clone)/Won", "turns of the wheel");
    }

    private void BuyTicket()
    {
        if (Press("Raffle(Clone)/Mine"))
        {
            PressAll("Raffle(Clone)/Tickets/List/List/Cards/Card(Clone)/Take", "raffle prizes");
            Press("Raffle(Clone)/Back");
        }
        // Counted when the question is confirmed, not at Join.
        if (InventoryHelper.CountOf("key") > 2 * GemsKept && Press("Raffle(Clone)/Prizes/Cards/Card(Clone)/Join"))
            Press("GenericDialog(Clone)/Buttons/First", "raffle tickets");
    }

    private void PlayEvent()
    {
        if (!Press("Event(Clone)/Shown"))
            return;
        // The results are ignored from here on, as each of these windows may or may not be there.
        Press("EventIntroCard(Clone)/Go");
        PressAll("EventOrders(Clone)/Board/Cards/EventOrder(Clone)/Send", "orders of events");
        Press("EventPartDone(Clone)/Take", "parts of events");
        Press("EventRankPrize(Clone)/Take", "prizes of events");
    }
}
