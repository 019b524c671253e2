using System.Globalization;
using System.Numerics;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>What journeys of this game can do besides tapping and waiting.</summary>
public static class JourneySteps
{
    /// <summary>Shortcuts to what a player reaches only after hours.</summary>
    public static IReadOnlyDictionary<string, Action<string>> All { get; } = new Dictionary<string, Action<string>>
    {
        ["open"] = static name =>
        {
            if (WQUIManager.Instance?.OpenDialogByName(name) is null)
                throw new JourneyException($"There is no dialog {name}");
        },
        // Any command of the developers' console, such as "console level 12".
        ["console"] = Command,
        ["notice"] = JourneyNotices.Show,
        ["give"] = static words => Command("give " + words),
        ["have"] = static words =>
        {
            var (item, amount) = ReadAmount(words);
            if (WQProtoDatabase.GetDataByTypeAndId<ProtoData>(item) is IProtoMarketItem)
                HUD.SetMarketItem(item, amount);
            else
                HUD.SetCurrency(item, amount);
        },
        // Sets the level without the celebrations on the way.
        ["level"] = static number =>
        {
            var level = Whole(number);
            HUD.SetCurrency("level", level);
            // The experience of a higher level would raise it again.
            if (WQProtoDatabase.GetProtoLevelForXp(InventoryHelper.CountOf("xp"))?.level > level)
                HUD.SetCurrency("xp", WQProtoDatabase.GetProtoLevelForLevel(level)!.xpRequirement);
            WQLevelManager.Instance!.Normalize();
        },
        ["network"] = static state => ServiceAddresses.Current = ServiceAddresses.Current with { IsNetworkOpen = () => state == "on" },
        ["short-of-gems"] = static price => OutOfCurrencyDialog.Open(Whole(price)),
        ["pocket-money"] = static coins => PocketMoney.Instance!.PayIn(Whole(coins)),
        // Signs the player in with a new account.
        ["account"] = static name => QXMiSocial.Login(VDKSNID.QXXorb, new SocialAccount(name, name, name), static _ => { }),
        // Imitates the page of an invitation that opens the game.
        ["follow-link"] = static link => Prefs.SetString(LaunchLinks.Received, link),
        ["red-packet"] = static _ => StandIns.Game.RedPackets.HandOut(),
        // Sends the game server a request by its number, with the player waiting for the answer.
        ["ask"] = static number => QXFamily.FamilyHelper.Send(uint.Parse(number, CultureInfo.InvariantCulture)),
        // Lets a customer walk between two waypoints, to try the way.
        ["walk"] = static way =>
        {
            var walker = SuperMarket.Instance!.GenNpc(Assets.Load<MarketNpcTestBuyer>("supermarket/test-customer")!);
            var ends = way.Split(' ').Select(static name => SceneObject.FindActive(name)?.Get<MarketPathWaypoint>()).ToList();
            (walker.bornPoint, walker.targetPoint) = ends is [{ } from, { } to] ? (from, to) : throw new JourneyException("walk WAYPOINT WAYPOINT");
            walker.StartMove();
        },
        ["visit"] = static _ =>
        {
            // There may be no friend to visit, so it is the player's own market as it is now.
            WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
            var saved = new WQBlobIO();
            saved.ReadContentsFromLocalStorageImmediate(decompress: false);
            FriendSystemManager.visitHomeBytes = saved.CompressedContents;
            if (MarketDataManager.Instance?.ReceiveFriendBlob() != true)
                throw new JourneyException("The market cannot be visited");
        },
        ["skill"] = static words =>
        {
            var numbers = Array.ConvertAll(words.Split(' '), Whole);
            MarketSkillManager.Instance!.GetMarketSkill(numbers[0])!.level = numbers[1];
        },
        // Imitates the player's return after the market has sold goods for this many coins.
        ["away"] = static coins =>
        {
            (MarketDataManager.Instance!.offline_coins, MarketDataManager.Instance.offline_prise) = (Whole(coins), 5);
            MarketHud.Instance!.ShowOffLineSoldCollect();
        },
        // Starts all lessons again, as for a new player, or only those whose ids contain a word.
        ["lessons"] = static word =>
        {
            if (word.Length == 0)
                Prefs.SetInt(Lessons.AreOver, 0);
            foreach (var quest in WQProtoDatabase.All<ProtoQuest>().Where(quest => quest.id.Contains("FTUE_") && quest.id.Contains(word)))
                WQQuestManager.ResetQuest(quest);
            SuperMarket.Instance?._quest = null;
        },
        // Makes the next start begin with what a newcomer sees first.
        ["story"] = static _ => WQBootstrap.KnowsFirstScreens = false,
        // Reports a piece of daily work by its number, as quests count it.
        ["work"] = static number => EverydayWorkManager.RaiseWorkTaskDone((EverydayWorkType)Whole(number)),
        ["energy"] = static amount => Command("give market_energy " + amount),
        ["praise"] = static amount => Command("give market_prise " + amount),
        // Sets how far the player has come with every goal.
        ["goals"] = static count =>
        {
            foreach (var goal in MarketMissionManager.Instance!.marketMisssionList)
                goal.missonCompleteNum = Whole(count);
        },
        // Sets how full the order board's bonus bar is; "up" goes to the next level.
        ["bonus"] = static points =>
        {
            var manager = OrderboardBonusManager.Instance!;
            if (points == "up")
                manager.UpgradeToNextLevel();
            else
                manager.GetOrderboardBonusForCurrentLevel()!.runtimeProgress = Whole(points);
        },
        // These two are read before the game begins, by Launch.For.
        [Launch.NewFarm] = static _ => { },
        [Launch.Delivered] = static _ => { },
        ["place"] = Place,
        ["full-farm"] = static _ => FullFarm.Build(),
        // Lets a friend bring a speed seed to something that grows.
        ["help"] = static _ =>
        {
            if (!NeighbourHelp.Come())
                throw new JourneyException("Nothing grows, or there is no friend");
        },
        ["full-street"] = static _ => FullMarket.OpenStreet(),
        ["full-car-park"] = static _ => FullMarket.FillCarPark(),
        ["grow"] = static _ => MarketHud.Instance!.UpgradeToNext(),
        ["stock"] = static _ => FullMarket.Stock(),
        ["furnish"] = static level => FullMarket.Furnish(Whole(level)),
        ["look"] = Look,
        // "pan X Y" moves the farm's view by this many UI units.
        ["pan"] = static words =>
        {
            var way = Array.ConvertAll(words.Split(' '), Number);
            WQRtsCameraController.Instance!.Pan(new Vector2(way[0], way[1]) * Screen.PixelsPerUnit);
        },
        // Starts to write down what comes up before the player; "read" prints it.
        ["diary"] = static words =>
        {
            if (words == "read")
                Diary.Lines.ForEach(Console.WriteLine);
            else
                new SceneObject("Diary").Add<Diary>();
        },
        // "came A then B" checks that both came in this order, whatever came between, and that nothing came over something else.
        ["came"] = static words =>
        {
            if (Diary.Intrusions.Count > 0)
                throw new JourneyException(string.Join(Environment.NewLine, Diary.Intrusions));
            var from = 0;
            foreach (var wanted in words.Split(" then "))
            {
                var at = Diary.Lines.FindIndex(from, line =>
                    line.Contains(wanted, StringComparison.Ordinal) && !line.Contains("gone:", StringComparison.Ordinal));
                if (at < 0)
                    throw new JourneyException($"{wanted} did not come, or too early:{Environment.NewLine}{string.Join(Environment.NewLine, Diary.Lines)}");
                from = at + 1;
            }
        },
    };

    /// <summary>The shortcuts, and the steps of a shopkeeper, a farmer and their books who go along with one journey.</summary>
    public static IReadOnlyDictionary<string, Action<string>> For(GameDriver game)
    {
        // The shopkeeper doesn't make the shop grow, as journeys have steps of their own for that.
        var keeper = new Shopkeeper(game) { IsAmbitious = false };
        var farmer = new Farmer(game);
        MarketBooks? books = null;
        return new Dictionary<string, Action<string>>(All)
        {
            // Works in the market for this many seconds, or until something can be seen.
            ["keep-shop"] = words =>
            {
                if (float.TryParse(words, CultureInfo.InvariantCulture, out var seconds))
                    keeper.WorkFor(seconds);
                else
                    keeper.WorkUntil(words);
            },
            // Works on the farm for this many seconds, and comes back.
            ["keep-farm"] = seconds => farmer.WorkFor(Number(seconds)),
            // These work in the market until there are this many goods on the shelves, or coins in the purse.
            ["goods"] = number => keeper.WorkUntilStocked(Whole(number)),
            ["earn"] = coins => keeper.WorkUntilEarned(Whole(coins)),
            // Buys something in the build store, and leaves it where the game suggests.
            ["build"] = id => Build(game, id),
            // Opens a page of the book.
            ["book"] = page =>
            {
                game.Tap(OnHud("Book"));
                game.Tap("Pages/" + page);
                game.Run(0.5f);
            },

            ["collect"] = _ => keeper.CollectRewards(),

            ["map"] = place =>
            {
                game.Tap(OnHud("Map"));
                game.Tap("Map(Clone)/" + place);
            },

            ["fly-to"] = thing =>
            {
                var target = game.Find(thing) ?? throw new JourneyException($"There is no {thing}");
                WQRtsCameraController.Instance!.FocusAtLocation(target.Position, 0f, null, 1f);
                game.Run(2f);
            },
            // Taps what the guide's arrow points at, or drags something there.
            ["tap-arrow"] = _ => game.Tap(PointedAt(game)),
            ["drag-to-arrow"] = thing => game.Drag(thing, PointedAt(game)),
            // Taps through what somebody says, until it is the player's turn to do something.
            ["listen"] = _ =>
            {
                game.WaitFor(static () => FTUENotifDialog.IsShown, "Nobody speaks", 30f);
                for (game.Run(1f); FTUENotifDialog.OffersNext; game.Run(1f))
                    game.TapAt(0f, 0f);
            },
            // Closes what the game has opened by itself, such as the window of a finished quest.
            ["close-dialogs"] = _ => keeper.CloseDialogs(),
            // Closes dialogs until no new one has opened for a while.
            ["settle"] = _ =>
            {
                for (var quiet = 0; quiet <= Attention.NewsPause + 2f; quiet++)
                {
                    game.Run(1f);
                    if (!WQUIManager.Instance!.AnyOpenDialogs())
                        continue;
                    keeper.CloseDialogs();
                    quiet = -1;
                }
            },
            // Continues on another computer of the player, which shares the second copy of the game.
            ["computer"] = name => game.SaveAndRestart(playerFolder: Path.Combine(Paths.Data, "..", name)),
            // Opens the books with the first line, and checks them with every other.
            ["books"] = words =>
            {
                if (books is null)
                    books = new MarketBooks(game);
                else
                    books.Check(isBack: words == "back");
            },
        };
    }

    /// <summary>The path of a button that the HUDs of market and farm have in common.</summary>
    internal static string OnHud(string button) => (EntryList.Here == HudPlace.Market ? "Market_HUD(Clone)/" : "Farm_HUD(Clone)/") + button;

    /// <summary>The path of what the guide's arrow or finger points at, with its number among objects of the same name.</summary>
    private static string PointedAt(GameDriver game)
    {
        game.WaitFor(static () => BouncyArrow.Target != null, "No arrow points at anything", 30f);
        var target = BouncyArrow.Target!;
        for (var number = 1; game.Find($"{target.Name}#{number}") is { } found; number++)
            if (found == target)
                return $"{target.Name}#{number}";
        throw new JourneyException($"The arrow points at {target.Path}, which is hidden");
    }

    private static void Command(string line)
    {
        if (WQDebugConsole.Instance.Run(line) is { } complaint)
            throw new JourneyException(complaint);
    }

    private static int Whole(string number) => int.Parse(number, CultureInfo.InvariantCulture);

    private static float Number(string number) => float.Parse(number, CultureInfo.InvariantCulture);

    private static (string Item, int Amount) ReadAmount(string words) =>
        words.Split(' ') is [var item, var number] && int.TryParse(number, out var amount)
            ? (item, amount)
            : throw new JourneyException($"'{words}' is no ITEM AMOUNT");

    private static void Build(GameDriver game, string id)
    {
        Market.OpenDialog(id);
        var store = game.WaitFor("Market(Clone)");
        game.Run(1f);
        var card = store.GetAllInChildren<MarketCard>().Find(card => card.ItemId == id) ?? throw new JourneyException($"The store has no {id}");
        game.Tap($"Market(Clone)/{card.Owner.Name}/Buy");
        game.WaitFor("Placement_HUD(Clone)");
        game.Run(1f);
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.Run(2f);
    }

    /// <summary>"place RECORD [COLUMN ROW]" puts something on the farm as if it had been built there, or where there is room.</summary>
    private static void Place(string words)
    {
        if (!words.Contains(' '))
        {
            FullFarm.Build(words);
            return;
        }
        if (words.Split(' ') is not [var id, var column, var row])
            throw new JourneyException("place RECORD [COLUMN ROW]");
        var (x, z) = (Number(column), Number(row));
        var place = new Vector3(x, 0f, z) * WQObstructionManager.tileSize;
        FullFarm.Place(id, place).Get<WQObstruction>()?.Add();
    }

    /// <summary>"look X Y SIZE" shows that place of the market in the middle, as far as possible, with a view of this size.</summary>
    private static void Look(string words)
    {
        if (Array.ConvertAll(words.Split(' '), Number) is not [var x, var y, var size])
            throw new JourneyException("look X Y SIZE");
        var ground = SuperMarket.Instance!.Bg!;
        WQUIManager.Instance!.HudCamera!.size = size;
        ground.ComputeBorder(size, SuperMarket.LeastCameraSize, SuperMarket.LargestCameraSize);
        ground.target.LocalPosition = new Vector3(-x * ground.target.LocalScale.X, -y * ground.target.LocalScale.Y, ground.target.LocalPosition.Z);
        ground.LocatePanel();
    }
}
