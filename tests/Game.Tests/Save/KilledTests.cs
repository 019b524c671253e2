/*
 * Plays one gift or one random prize per case and hands OneSave.Check an action together with a
 * function that reads a pair: the mark that something was given or used up, and what the player
 * holds. Two tables hold the cases under readable names. The theories list only those names, and
 * each test looks its entry up again. The cases share one StartedGame, so what one leaves behind
 * is there for the next. Each test therefore goes to the farm, closes dialogs and provides what it
 * needs before the check.
 */
using QXFamily;
using Shopvane.LocalServices;

namespace Shopvane.SaveTests;

/// <summary>The program may be killed at any moment, and then the last save counts. So a gift and the note that it was given must be saved together.</summary>
[Trait("Process", "Saves")]
public sealed class KilledTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Item is the name passed to OneSave.Held, and Mark is read together with it. The table is
    /// static, so its functions look up managers only when they run, not when the table is built. A
    /// mark that is a constant 0 leaves the held item as the only part of the pair that can change.
    /// </summary>
    private static readonly Dictionary<string, (Action Give, string Item, Func<object> Mark)> Table = new()
    {
        ["a letter"] = (() => LocalMail.Open(LocalMail.Letters[0], default), "key", () => LocalMail.Count),
        ["a gift code"] = (() => GameCenter.ExchangeCDKey("SHOPVANE", static _ => { }), "key", () => Prefs.HasKey("OpenedGiftCode_SHOPVANE")),
        ["the money tree's first crop"] = (() => MoneyTreeScript.instance!.LocalHarvest(), "coin", () => Prefs.GetInt(MoneyTreeManager.FirstCrop)),
        ["the thanks for an invitation"] = (static () =>
        {
            var dialog = WQUIManager.Instance!.OpenCustomDialog<InputInviteIdDialog>()!;
            // The id typed in is that of the first player in the market's own list, so it belongs
            // to a player whom the game knows.
            dialog.input_InviteId.Text = $"{MarketConfManager.instance!.lstPlayersConf[0].uid}";
            dialog.OnConfirm();
        }, "key", () => InputInviteIdDialog.IsTold),
        ["the gift for going online"] = (static () =>
        {
            WQUIManager.Instance!.OpenCustomDialog<OnlineGiftDialog>()!.OnReceive();
        }, "coin", () => Prefs.HasKey("receiveOnlineGift")),
        ["a contest's prize"] = (static () =>
        {
            // The message must be in the list before the prize is collected, because the mark
            // counts the rank messages. Its text is the number of RankType.MARKETSELL and a 1,
            // with a bar between them.
            NotifyManager.Instance.Add(new FmMessage(0, 1, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.MARKETSELL}|1"));
            var panel = WQUIManager.Instance!.OpenCustomDialog<RankAwardPanle>()!;
            panel.Setup(RankAward.All.First());
            panel.OnCollect();
        }, "key", static () => NotifyManager.GetAllRankMessages().Count),
        ["a companion"] = (static () =>
        {
            // The companion is chosen through a static field, so it is set before the dialog is
            // opened. The mark reads the level of the same companion.
            JueseUpDialog.jueseDialog = JueseEnum.KVH1;
            WQUIManager.Instance!.OpenCustomDialog<JueseUpDialog>()!.levelup();
        }, "coin", () => JueseDataManager.LevelOf(JueseEnum.KVH1)),
        ["a red packet from Mr Finch"] = (static () =>
        {
            var packet = WQUIManager.Instance!.OpenCustomDialog<HongBaoDialog>()!;
            // Unwrapping and both requests to close belong to the action, so coins given at any of
            // these steps fall within the check.
            packet.Unwrap();
            WQUIManager.CloseDialog(packet.Owner);
            WQUIManager.CloseDialog(packet.Owner);
        }, "coin", static () => 0),
        ["a month card's day"] = (static () =>
        {
            var card = new MonthPass(77);
            card.Begin();
            // The same five gems are collected twice in a row, so the action covers a repeated
            // request too. The 77 given to the constructor comes back at the end of the mark's
            // key.
            card.Collect([new Currency.Item { key = "key", amount = 5 }], "", default);
            card.Collect([new Currency.Item { key = "key", amount = 5 }], "", default);
        }, "key", static () => Prefs.GetString("Prev_MonthCard_Rewards_Date77")),
        ["gems for pocket money"] = (static () =>
        {
            // The charge must come first, as the next line expects an open PaymentDialog. The gems
            // are given by the callback, while the mark reads the pocket money that is left.
            PaymentSDK.doCharge(PayConstant.GetPayIdByGift(1), 0, "", static () => Prizes.Give("key", 5, "", default));
            SceneObject.FindFirst<PaymentDialog>()!.OnPay();
        }, "key", static () => PocketMoney.Instance!.Held),
        ["the family's gift of the day"] = (static () =>
        {
            var gift = FamilyGifts.Take(FamilyGiftType.SigninGift)!;
            FamilyGifts.Give(gift, WQUIManager.Instance!.Owner);
        }, "coin", static () => FamilyGifts.CanTake(FamilyGiftType.SigninGift)),
        ["a chest in a field"] = (static () =>
        {
            var field = SceneObject.FindFirst<MillStage>()!.Get<WQObstruction>()!;
            MillStageTreasureChest.SpawnTreasureChest(field)!.WaitTime = 1f;
        }, "coin", () => 0),
        ["a new level"] = (static () =>
        {
            // The whole requirement of level 3 is added to the xp already held, so the sum reaches
            // it even from zero. The item compared is speedseed, not the xp that the action itself
            // adds.
            var xp = WQProtoDatabase.GetProtoLevelForLevel(3)!.xpRequirement;
            InventoryHelper.AddItem("currency", "xp", xp, "");
        }, "speedseed", () => WQLevelManager.CurLevel),
    };

    /// <summary>
    /// These entries name no item, since the prize isn't known beforehand, so the test compares
    /// OneSave.Purse instead. Try receives the game because some attempts have to run frames or tap
    /// a button.
    /// </summary>
    private static readonly Dictionary<string, (Action<GameDriver> Try, Func<object> Mark)> Luck = new()
    {
        ["a free turn of the wheel"] = (TurnWheel, static () => SocialDailyBonusManager_New.Instance!.SpinsLeft),
        ["a turn of the wheel for gems"] = (static game =>
        {
            // Uses up the free turns first, so that the turn below starts with none left. The loop
            // ends only because ChoosePrize lowers SpinsLeft.
            while (SocialDailyBonusManager_New.Instance!.SpinsLeft > 0)
                SocialDailyBonusManager_New.Instance.ChoosePrize();
            TurnWheel(game);
        }, static () => 0),
        ["the day's draw of the lucky machine"] = (static game => OpenMachine(game).Single(), static () => LuckDrawDataManager.instance!.IsFree),
        ["ten draws of the lucky machine"] = (static game => OpenMachine(game).TenPump(), static () => 0),
        ["a small animal's meal for gems"] = (static game =>
        {
            ZaziZazuManager.OpenZaziZazuDialog();
            game.Run(2f);
            var info = WQUIManager.Instance!.OpenCustomDialog<ZaziZazuAnimalsInfo>()!;
            // The window is filled by hand with the animal under key 1. The mark adds up the exp
            // of all animals, so it doesn't depend on which one is fed.
            info.Setup(ZaziZazu.Instance!.GetZaziZazuAnimalsByObj(ZaziZazuManager.Instance!.zaziZazuAnimals[1])!);
            info.OnFastGrowButtonClick();
        }, static () => ZaziZazuManager.Instance!.zaziZazuAnimals.Values.Sum(static animal => animal.exp)),
        ["what the market sold while the player was away"] = (static _ =>
        {
            (MarketDataManager.Instance!.offline_coins, MarketDataManager.Instance.offline_prise) = (500, 5);
            MarketHud.Instance!.ShowOffLineSoldCollect(100_000);
            // The window is confirmed one second later through a tween, so the reward is still to
            // come when the attempt returns. If no window has opened, nothing is confirmed.
            if (MarketOfflineRewards.instance is { } window)
                Tween.Pause(1f, window.Owner).Then(window.OnConfirmClick);
        }, static () => 0),
        ["a crate for gems"] = (static _ =>
        {
            OrderboardBonusManager.Instance!.StartCountdownTimer();
            var crates = WQUIManager.Instance!.OpenDialogByName("OrderBonusCrates")!.Get<OrderboardBonusRewardsDialog>()!;
            crates.openChestCount = 1;
            crates.Open(crates.Rewards[0]);
        }, static () => 0),
        ["a chest of the land"] = (static _ =>
        {
            // First throws if the land has no such chest, which is why the test places one
            // beforehand. The HopeBox is looked up only after the touch.
            var chest = SceneObject.FindAll<TreasureChestController>().First(static one => one.Get<WQDataScript>()?.Data is ProtoTreasureChest);
            chest.OnTouch(new WQTapEvent(null));
            SceneObject.FindFirst<HopeBox>()!.OnConfirm();
        }, static () =>
        {
            var saved = 0;
            // Counts the chests among the entities that the manager visits, not among all objects
            // in the scene, and adds up the groups.
            WQEntitiesManager.Instance!.VisitEntities((_, things) => saved += things.Count(static thing => thing.Get<TreasureChestController>() != null));
            return saved;
        }),
    };

    /// <summary>Each case has an action that gives something, the item, and the mark that says it was given.</summary>
    public static TheoryData<string> Gifts => [.. Table.Keys];

    /// <summary>Each case has a try that depends on luck, and the mark that says it was used up.</summary>
    public static TheoryData<string> Tries => [.. Luck.Keys];

    /// <summary>
    /// The letter and the coins are provided for each case before the check, so they aren't part of
    /// what the action changes.
    /// </summary>
    [Theory]
    [MemberData(nameof(Gifts))]
    public void AGiftAndTheNoteThatItWasGivenAreSavedTogether(string gift)
    {
        game.GoToTheFarm();
        // Some gifts wait until nothing else is on the screen.
        new Shopkeeper(game).CloseDialogs();
        // The case that opens a letter takes Letters[0], so there must be one even if an earlier
        // case has opened the others.
        LocalMail.Post("Thank you!", new Currency.Item { key = "key", amount = 100 });
        InventoryHelper.AddItem("currency", "coin", 100_000, "");
        var (give, item, mark) = Table[gift];
        // The pair is passed as a function, so each call reads the mark and the item afresh at the
        // same moment.
        OneSave.Check(game, give, () => (mark(), OneSave.Held(item)));
    }

    /// <summary>
    /// Gems pay for the attempts that cost some, and the placed chest serves the case that opens
    /// one. Both are ready before the check begins.
    /// </summary>
    [Theory]
    [MemberData(nameof(Tries))]
    public void ARandomPrizeIsSavedTogetherWithWhatItUsedUp(string luck)
    {
        game.GoToTheFarm();
        new Shopkeeper(game).CloseDialogs();
        InventoryHelper.AddItem("currency", "key", 1000, "");
        LandExpansionManager.Instance!.TakeAllExpansions();
        JourneySteps.All["place"]("Chest_Wood_01 4 12");
        game.Run(1f);
        var (attempt, mark) = Luck[luck];
        OneSave.Check(game, () => attempt(game), () => (mark(), OneSave.Purse));
        // Closes the window with the prize, which the next case couldn't close by itself.
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    /// <summary>
    /// Covers a harvest from a stored crop, while the table's case covers the first crop, which has
    /// a mark of its own.
    /// </summary>
    [Fact]
    public void HarvestingTheMoneyTreeSavesItsCropAndCoinsTogether()
    {
        game.GoToTheFarm();
        new Shopkeeper(game).CloseDialogs();
        // Marks the first crop as already given, so that this harvest is an ordinary one.
        Prefs.SetInt(MoneyTreeManager.FirstCrop, 1);
        var crop = $"TreeOf_{SocialNet.UserID}";
        Prefs.SetString(crop, "5|300|1|0|0|0");
        MoneyTreeState? tree = null;
        // The answer arrives through a callback, so the game runs until it is there. The crop must
        // be stored before this request, and the tree's state must be set before the return home.
        MoneyTreeManager.RequestTreeState(SocialNet.UserID, found => tree = found);
        game.WaitFor(() => tree != null, "The server knows no tree");
        MoneyTreeManager.Instance!.MyState = tree!;
        MoneyTreeManager.Instance.ReturnHome();
        OneSave.Check(game, static () => MoneyTreeScript.instance!.Harvest(), () => (Prefs.HasKey(crop), OneSave.Held("coin")));
    }

    /// <summary>Turns the wheel and closes its window before it has stopped.</summary>
    private static void TurnWheel(GameDriver game)
    {
        var window = WQUIManager.Instance!.OpenCustomDialog<SocialDailyBonusDialog>()!;
        game.Run(0.5f);
        window.Wheel.Released!();
        // The question appears only for some turns, so it is confirmed only if it is there.
        // Without that, a turn that asks first would end unanswered when the window closes.
        if (SceneObject.FindFirst<WQGenericMultifunctionDialog>() != null)
            Confirm(game);
        WQUIManager.CloseDialog(window.Owner, immediately: true);
    }

    /// <summary>
    /// Gives the window half a second before it looks for the machines inside, and returns the
    /// first one. It throws if there is none.
    /// </summary>
    private static LuckDrawDialog OpenMachine(GameDriver game)
    {
        var window = WQUIManager.Instance!.OpenDialogByName("TotalLuckDraw")!;
        game.Run(0.5f);
        return window.GetAllInChildren<LuckDrawDialog>()[0];
    }

    private static void Confirm(GameDriver game) => game.Tap("GenericDialog(Clone)/First");
}
