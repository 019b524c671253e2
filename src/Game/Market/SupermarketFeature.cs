using QXNet;

namespace Shopvane;

/// <summary>What the market adds to the rest of the game: ways to its screens, news for returning players, answers of the server and commands.</summary>
public sealed partial class SupermarketFeature : Feature
{
    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("praise N", "the market's praise level", static words => SetPraiseLevel(DeveloperCommands.Number(words[0]))),
        new("give ITEM [N]", "coin, key, xp, market_energy, or any goods; takes below 0", Give),
        new("rush", "a rush hour begins", static _ => StartRushHour()),
        new("star", "the next star comes", static _ => SendStar()),
        new("new-market", "the market begins anew, with its lessons", static _ => MarketDataManager.ClearQuest()),
    ];

    public override IEnumerable<HudEntry> HudEntries =>
    [
        new MarketEntry(HudGroup.Build, 1, "Build", "1f528", "Dialogs:Hud_BiggerHall")
        {
            Praise = 4, Lesson = "Expand", Note = static () => Use("BiggerHall"), Opens = static () => MarketHud.Instance!.ShowUpgrade(),
            IsThere = static () => SuperMarket.Instance?.marketLevel != MarketLevel.Market_LV_10, Row = "hud/rows/bigger-hall",
        },
        new MarketEntry(HudGroup.Build, 3, "Decorate", "decorate", "Market:Decorate")
        {
            Praise = 6, Lesson = "Decorate", Note = static () => Use("Decorate"), Dialog = nameof(MarketDecoratePanel),
        },
        new MarketEntry(HudGroup.Build, 4, "Street", "bricks", "Market:Street")
        {
            Praise = MarketBuilding.StreetLevel, Lesson = "Shops", Note = static () => Use("Street"), Dialog = nameof(MarketJzUpGradePanel),
            Row = "hud/rows/street",
        },
        new MarketEntry(HudGroup.Build, 5, "Factory", "jam-jar", "Dialogs:Hud_BetterGoods")
        {
            Praise = 7, Note = static () => Use("BetterGoods"), Dialog = nameof(MarketGoodsUpGradePanel), Row = "hud/rows/better-goods",
        },
        new MarketEntry(HudGroup.Build, 2, "Skills", "skill-checkout", "Market:Skills")
        {
            Praise = 5, Lesson = "Skill", Note = static () => Use("Skills"), Dialog = nameof(MarketSkillPanel),
        },
        new MarketEntry(HudGroup.Build, 6, "Robot", "robot-card", "ui_Robot")
        {
            Praise = 4, AppearsAt = 8, Dialog = nameof(RobotPayUI),
            Note = static () => SuperMarketMgr.Instance.RobotAlreadyBuy ? WQTime.TimeLeft(SuperMarketMgr.Instance.RobotEndTime) : Use("Robot"),
        },

        new MarketEntry(HudGroup.People, 10, "Stars", "1f483", "Market:Stars")
        {
            Praise = 3, Lesson = "StarNpc", Dialog = nameof(MarketStarNpcPanel), Row = "hud/rows/stars",
            HasNews = static () => MarketStarNpcManager.CanMeetAnother,
        },

        new MarketEntry(HudGroup.Places, 5, "Cars", "parking", "Market:Cars")
        {
            Praise = MarketConst.ParkUnlockLevel, Spot = new(160f, -29f), Dialog = nameof(MarketCarsPanel),
            IsThere = static () => MarketConst.ParkOpen, Waiting = static () => MailSystemServerManager.Instance?.lstMailDatas.Count ?? 0,
        },
        new MarketEntry(HudGroup.Places, 23, "Offer", "gift-pack-2", "Market:Offer")
        {
            Opens = MarketHud.OpenGiftLimit, IsThere = static () => IAPManager_New.OffersByChance && MarketHud.canOpen(),
            Note = static () => WQTime.TimeLeft(SuperMarketMgr.Instance.LimitEndTime),
        },
        new MarketEntry(HudGroup.Places, 22, "Shops", "shop-cake", "Market:Street")
        {
            Praise = MarketBuilding.StreetLevel, AppearsAt = 9, Spot = new(30f, -178f), Opens = static () => MarketWay.Go(StreetWalk.ToStreet),
            Waiting = static () => MarketBuilding.Deeds().Count(),
        },

        new MarketEntry(HudGroup.Book, 4, "Missions", "place-market", "Dialogs:Hud_ShopTasks")
        {
            Place = HudPlace.Both, Praise = 2, Dialog = nameof(MarketMissionPanel),
            Deeds = static () =>
            [
                .. UpgradeMarket.Wish(), .. LaterWish.Deeds(), .. RandomMissionItem.Deeds(), .. MainTaskItem.Deeds(), .. MarketMission.Deeds(),
                .. MarketBuilding.Deeds(), .. MailSystemServerManager.Deeds(),
            ],
        },
        new MarketEntry(HudGroup.Today, 3, "Film", "film", "Market:Film")
        {
            Praise = 4, Opens = FreeVideoDialog.Watch, IsThere = static () => QRNSDKAssist.HasPosVideo(QRNSDKAssist.MarketGift),
        },
        // Mr Finch sells the month card. This entry leads to the gifts that it brings each day.
        new MarketEntry(HudGroup.Today, 5, "MonthShare", "month-card", "ui_MonthGift")
        {
            Place = HudPlace.Both, Dialog = nameof(MarketGiftPanel),
            Opens = static () => MarketGiftManager.OpenMarketGift(MarketGiftType.Xianjin),
            IsThere = static () => MarketGiftManager.IsShareWaiting, Waiting = static () => 1, Deeds = MarketGiftManager.Deeds,
        },
    ];

    public override IEnumerable<AwayNews> WhileAway
    {
        get
        {
            if (SuperMarket.Instance is { HasGoods: false } market)
            {
                var empty = market.shelfList.FindAll(static shelf => shelf.IsIdleAndEmpty);
                var isStocked = empty.Count > 0 && empty.Count(static shelf => shelf.CanBeStocked) * 2 >= empty.Count;
                var text = isStocked ? "VAwayStocked" : "VAwayShelves";
                yield return new("Shelves", "place-market", GameText.Of("VAwaySoldOut"), text, MarketWay.ToEmptyShelf.Lead);
            }
            else if (SuperMarket.Instance?.shelfList is { } shelves && shelves.Count(static shelf => shelf.IsIdleAndEmpty) is > 0 and var empty)
                yield return new("Shelves", "place-market", $"{empty}/{shelves.Count}", "VAwayEmpty", MarketWay.ToEmptyShelf.Lead);
            foreach (var full in MarketBuilding.Deeds())
            {
                var (item, amount) = full.Rewards[0];
                yield return new("Street", item, "+" + LocaleFormatter.formatNumber(amount), "VAwayStreet")
                {
                    Coins = item == InventoryHelper.SoftCurrency ? amount : 0,
                    Collect = full.Collect,
                };
            }
        }
    }

    public override bool Read(ushort module, DataStream reader) =>
        FriendSystemManager.HandleModule(module, reader) || MarketConst.ParkOpen && ParkSystemManager.Instance.HandleModule(module, reader);

    public override void Entered() => FriendSystemManager.UpdateInviteDatas();

    public override bool Answered(uint operation, byte result) =>
        FriendSystemManager.HandleModule(operation, result) || MarketConst.ParkOpen && ParkSystemManager.HandleModule(operation, result);

    /// <summary>The line that tells what an entry of the group "Build" is good for.</summary>
    private static string Use(string entry) => VLoc.T("Dialogs", "Build_" + entry) ?? "";

    private static void SetPraiseLevel(int level)
    {
        var tables = MarketConfManager.instance ?? throw new KeyNotFoundException("The market is not loaded yet");
        SuperMarketMgr.AddPrise(tables.GetPriseDataByPriseLevel(level) - SuperMarketMgr.Instance.mPrise, excuteCallback: true);
    }

    private static void Give(string[] words)
    {
        var amount = words.Length > 1 ? DeveloperCommands.Number(words[1]) : 1;
        var item = DeveloperCommands.Record<ProtoInventoryItem>(words[0]).id!;
        // The market itself keeps praise and energy, not the purse.
        if (item == "market_prise")
            SuperMarketMgr.AddPrise(amount, excuteCallback: true);
        else if (item == "market_energy")
            SuperMarketMgr.AddEnergy(amount, excuteCallback: true);
        else
            HUD.AdjustCurrency(item, amount);
    }

    private static void StartRushHour()
    {
        if (SuperMarket.Mode() == MarketMode.Normal && SuperMarket.Instance is { } market)
            MarketHud.Instance?.StartRushHour(market);
    }

    /// <summary>Lets the next star come at once. A player who doesn't know any star yet gets to know the first one.</summary>
    private static void SendStar()
    {
        if (MarketStarNpcManager.Instance is not { } stars)
            return;
        if (!MarketConfManager.instance!.marketStarNpcs.Keys.Any(MarketStarNpcManager.isNpcUnlocked))
            MarketStarNpcManager.setNpcUnlock(MarketConfManager.instance.marketStarNpcs.Keys.First());
        if (!stars.getTaskList().taskList.Exists(static visit => visit.isUnlocked && visit.TaskState == StarNpcTaskState.Wait))
            stars.toNextTask();
        if (stars.getTaskList().taskList.Find(static visit => visit.isUnlocked && visit.TaskState == StarNpcTaskState.Wait) is { } next)
            (next.pause, next.leftSeconds) = (false, 0f);
    }
}
