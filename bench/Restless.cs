using System.Diagnostics;
using System.Numerics;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>
/// Unruly hands: taps, drags and keys at random, several in a frame at times, with long absences, and with the game closed or killed in the
/// middle. Again and again the game must still be whole: it answers, every way is open, and it comes back as it was left.
/// </summary>
internal sealed class Restless : IDisposable
{
    private const int TapsInARow = 250, Remembered = 60;

    /// <summary>Nobody looks: most of the time would go into pictures.</summary>
    private const int FramesADrawing = 60;

    private static readonly string[] WaysHome =
        ["Visit_HUD(Clone)/Home", "LittleFarm(Clone)/Home", "Placement_HUD(Clone)/Cancel", "Market_HUD(Clone)/Home", "Farm_HUD(Clone)/Market"];

    private readonly PlayerFolder player = new();
    private readonly GameDriver game;
    private readonly Random luck;
    private readonly Queue<string> latest = [];
    private MarketBooks? books;
    private bool isPrepared, mayLeave;
    private int taps, findings;

    /// <param name="level">0 for a newcomer, to whom everything comes as it does to players.</param>
    private Restless(int seed, int level)
    {
        luck = new Random(seed);
        isPrepared = level == 0;
        game = new GameDriver(Begin) { DrawEvery = FramesADrawing };
        game.Restarted += Listen;
        Listen();
        if (!isPrepared)
            Prepare(level);
    }

    public static int Run(int seed, int level, double minutes)
    {
        using var hands = new Restless(seed, level);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalMinutes < minutes;)
        {
            hands.mayLeave = hands.luck.Next(2) == 0;
            for (var i = 0; i < TapsInARow; i++)
            {
                hands.DoAnything();
                hands.Check("at once", hands.CheckErrors);
            }
            hands.LookAfterTheGame();
        }
        Console.WriteLine($"seed {seed}, level {level}: {hands.taps} taps, {hands.findings} findings");
        return hands.findings;
    }

    public void Dispose()
    {
        game.Dispose();
        player.Dispose();
    }

    private void Begin()
    {
        if (isPrepared)
            Launch.Begin(isDebug: false);
        else
            Launch.BeginKnown(isDebug: false);
    }

    private void Prepare(int level)
    {
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Run(3f);
        Do("level", $"{level}");
        Do("console", $"praise {Math.Min(3 + level / 2, 20)}");
        Do("furnish", $"{Math.Min(1 + level / 8, 5)}");
        Do("give", $"coin {level * 1000}");
        Do("give", $"key {level * 10}");
        if (level >= 15)
        {
            Do("console", "land");
            Do("full-street", "");
        }
        if (level >= 40)
            Do("full-farm", "");
        game.Run(3f);
        isPrepared = true;
        Restart(3600);

        static void Do(string step, string words) => JourneySteps.All[step](words);
    }

    private void Restart(double secondsLater = 0, string? playerFolder = null)
    {
        game.SaveAndRestart(secondsLater, playerFolder);
        books = null;
    }

    /// <summary>As if the power had failed: what the disk holds now is all that is left.</summary>
    private void Kill()
    {
        var copy = Path.Combine(player.Room, $"killed-{taps}");
        foreach (var file in Directory.GetFiles(Paths.Data, "*", SearchOption.AllDirectories))
        {
            var place = Path.Combine(copy, Path.GetRelativePath(Paths.Data, file));
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.Copy(file, place);
        }
        Restart(luck.Next(60), copy);
    }

    private void DoAnything()
    {
        taps++;
        if (App.QuitRequested)
            Act("has left", () => Restart(luck.Next(100)));
        switch (luck.Next(200))
        {
            case < 12:
                Act("Escape", () => game.Strike(Key.Escape));
                break;
            case < 20:
                var key = (Key)luck.Next(1, (int)Key.Number9 + 1);
                Act($"{key}", () => game.Strike(key));
                break;
            case < 30:
                Act("drags", () => game.DragAt(Somewhere(), Somewhere()));
                break;
            case < 34:
                Act("types", () => game.Type(luck.Next(3) == 0 ? "Ж🐮\"<b>&" : $"{luck.Next(1000)}"));
                break;
            case < 38:
                InputQueue.Add(new InputEvent(InputKind.Wheel, Pixel(Somewhere()), Delta: luck.Next(-5, 6)));
                break;
            case < 58:
                Act("taps many times in a frame", TapManyTimes);
                break;
            case < 60:
                App.Focus(false);
                game.Run(luck.NextSingle());
                App.Focus(true);
                break;
            case < 69:
                Act("goes elsewhere", GoElsewhere);
                break;
            case 69 when mayLeave:
                Act("sleeps", () => game.Skip(luck.Next(50) * 3600));
                break;
            case 70 when mayLeave:
                Act("closes the game", () => Restart(luck.Next(3) == 0 ? luck.Next(5 * 24 * 3600) : luck.Next(60)));
                break;
            case 71 when mayLeave:
                Act("pulls the plug", Kill);
                break;
            default:
                var place = Somewhere();
                game.TapAt(place.X, place.Y);
                break;
        }
        game.Run(luck.NextSingle() * (luck.Next(6) == 0 ? 3f : 0.4f));
    }

    private void TapManyTimes()
    {
        var (places, isSame) = (Pixel(Somewhere()), luck.Next(3) == 0);
        for (var left = luck.Next(2, 6); left > 0; left--)
        {
            foreach (var kind in (ReadOnlySpan<InputKind>)[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp])
                InputQueue.Add(new InputEvent(kind, places));
            places = isSame ? places : Pixel(Somewhere());
        }
    }

    /// <summary>Otherwise most taps would stay in the windows that lead to each other.</summary>
    private void GoElsewhere()
    {
        for (var tries = 0; tries < 8 && WQUIManager.Instance?.HasOpenWindow == true; tries++)
        {
            game.Strike(Key.Escape);
            game.Run(0.5f);
        }
        var isAtHome = OnTheFarm.IsThere ? !WQGameManager.VisitMode : MarketHud.Instance is { Owner.ActiveInHierarchy: true } && !MarketHud.isVisitMode;
        if (!isAtHome || WQUIManager.Instance!.HasOpenWindow || FTUEManager.IsFTUEActive() || CloudTransition.flag)
            return;
        HudEntry[] open = [.. Enum.GetValues<HudGroup>().SelectMany(static group => HudEntry.In(group, OnTheFarm.IsThere ? HudPlace.Farm : HudPlace.Market)).Where(static entry => entry is { IsKnown: true, IsOpen: true })];
        var chosen = open[luck.Next(open.Length)];
        Act(chosen.Name, chosen.Choose);
    }

    /// <summary>Mostly on something that takes touches, in UI units from the middle.</summary>
    private Vector2 Somewhere()
    {
        var middle = new Vector2(Screen.Width, Screen.Height) / 2f;
        if ((WQUIManager.Instance?.HasOpenWindow == true ? luck.Next(8) > 0 : luck.Next(2) == 0) && SceneObject.FindAll<Button>() is { Count: > 0 } buttons)
            for (var tries = 0; tries < 10; tries++)
            {
                var one = buttons[luck.Next(buttons.Count)].Owner;
                if (Camera.Showing(one.Layer)?.WorldToScreen(one.Position) is { } seen && new Vector2(seen.X, seen.Y) is var at && Pointer.Find(at, out _, out _) == one)
                    return (at - middle) / Screen.PixelsPerUnit;
            }
        return new Vector2(luck.NextSingle() - 0.5f, luck.NextSingle() - 0.5f) * 2f * middle / Screen.PixelsPerUnit;
    }

    private static Vector2 Pixel(Vector2 place) => place * Screen.PixelsPerUnit + new Vector2(Screen.Width, Screen.Height) / 2f;

    private void LookAfterTheGame()
    {
        if (App.QuitRequested)
            Restart();
        game.WaitFor(static () => WQStartupManager.Finished && MarketHud.Instance != null, "The game does not start", 60f);
        Check("the book", () => Try(() =>
        {
            game.Tap("Market_HUD(Clone)/Book");
            game.WaitFor(static () => WQUIManager.Instance!.HasOpenWindow, "Nothing opens", 5f);
        }));
        Check("a shelf", () => Try(TapShelf));
        Check("the farm", () => Try(() =>
        {
            game.Tap("Market_HUD(Clone)/BottomRight/Farm");
            game.WaitFor("Farm_HUD(Clone)/Market");
        }));
        Check("the way home", GoHome);
        Check("the purse", () =>
        {
            game.Run(3f);
            books?.CheckPurse();
            if (InventoryHelper.Currency!.Items.FirstOrDefault(static held => held.Value < 0) is { Key: { } item, Value: var count })
                throw new JourneyException($"{count} {item}");
        });
        Check("the saved game", CheckSave);
        books = new MarketBooks(game);
        Check("at home", CheckErrors);
    }

    private void TapShelf()
    {
        var isHeard = false;
        MarketSpringBg.Get(SuperMarket.Instance!.Bg)?.DoAction(game.Find("Shelves/Shelf1001")!, 0.4f);
        game.Run(1f);
        MarketNotifications.ClickNewOperation += Hear;
        game.Tap("Shelves/Shelf1001");
        MarketNotifications.ClickNewOperation -= Hear;
        if (!isHeard)
            throw new JourneyException("It is deaf");

        void Hear() => isHeard = true;
    }

    private void CheckSave()
    {
        var (before, after) = (Held(), (SortedDictionary<string, int>?)null);
        Restart();
        WQEngineNotifications.GameDidLoad += () => after = Held();
        game.WaitFor(() => after is not null, "It does not load", 60f);
        if (before.Except(after!).Concat(after!.Except(before)).ToList() is { Count: > 0 } changes)
            throw new JourneyException(string.Join(", ", changes));
        game.Run(5f);
        GoHome();
    }

    /// <summary>With what is on its way, and what customers still have to pay.</summary>
    private static SortedDictionary<string, int> Held()
    {
        var all = new SortedDictionary<string, int>(StringComparer.Ordinal);
        foreach (var (item, count) in InventoryHelper.Currency!.Items.Concat(InventoryHelper.Doobers!.Items).Where(static held => held is { Key: not "progress", Value: not 0 }))
            all[item] = all.GetValueOrDefault(item) + count;
        all["coin"] = all.GetValueOrDefault("coin") + MarketDataManager.Instance!.offline_coins + SuperMarketMgr.Instance.soldUnitDatas.Where(static unit => !unit.isCoinPaid).Sum(static unit =>
            unit.isAtTill ? MarketShelf.WorthOf(unit).Coins : unit.star < 0 ? 2 * MarketConfManager.instance!.GetGoodDataById(unit.sold_goods_Id)!.restockPrice : 0);
        foreach (var goods in StoreHouseManager.StoreHouseStorageList)
            all[$"goods {goods.GoodsId}"] = goods.GoodsCount;
        return all;
    }

    /// <summary>From home, and again when something has come by itself just then.</summary>
    private void Try(Action attempt)
    {
        for (var tries = 1; ; tries++)
            try
            {
                GoHome();
                attempt();
                return;
            }
            catch (JourneyException) when (tries < 3)
            {
            }
    }

    private void GoHome()
    {
        for (var tries = 0; tries < 20; tries++)
        {
            FollowLesson();
            CloseWindows();
            if (SuperMarket.Instance?.curDecorateMode == DecorateMode.Decorate)
                game.Strike(Key.Escape);
            else if (game.Find("Market_HUD(Clone)/BottomRight/Farm") is not null)
                return;
            else if (Array.Find(WaysHome, way => game.Find(way) is not null) is { } home)
                Act(home, () => game.Tap(home));
            game.Run(3f);
        }
        throw new JourneyException("No way leads home");
    }

    private void CloseWindows()
    {
        for (var tries = 0; (WQUIManager.Instance!.AnyOpenDialogs() || Fold.Current is not null) && !FTUEManager.IsFTUEActive(); tries++)
        {
            if (tries > 25)
                throw new JourneyException($"{WQUIManager.Instance.GetOpenDialogs()[^1].Owner.Name} does not close");
            // Some prizes want to be seen: Space is as good as their button.
            game.Strike(tries % 5 < 4 ? Key.Escape : Key.Space);
            game.Run(1f);
        }
    }

    /// <summary>Does what the guide shows, until the hands are free.</summary>
    private void FollowLesson()
    {
        for (var tries = 0; FTUEManager.IsFTUEActive() || FTUENotifDialog.OffersNext; tries++)
        {
            if (tries > 60)
                throw new JourneyException($"The lesson {WQQuestManager.Instance?.runningQuest?.id} does not go on");
            if (FTUENotifDialog.OffersNext)
                game.TapAt(0f, 0f);
            else if (BouncyArrow.Target is not null)
                Act("follows the arrow", () => JourneySteps.For(game)["tap-arrow"](""));
            game.Run(1f);
        }
    }

    private void CheckErrors()
    {
        if (game.TakeErrors() is { Count: > 0 } errors)
            throw new JourneyException(string.Join('\n', errors));
    }

    private void Check(string what, Action check)
    {
        try
        {
            check();
        }
        catch (JourneyException e)
        {
            findings++;
            Console.WriteLine($"== {what}, after {taps} taps: {e.Message}\n   {string.Join("\n   ", latest)}\n   {Describe()}");
            latest.Clear();
        }
    }

    private static string Describe() =>
        $"{WQGameStateManager.Instance?.CurrentState?.GetType().Name} with {WQUIManager.Instance?.CurrentHud.Alive()?.Owner.Name}, before it {string.Join(", ", WQUIManager.Instance?.GetOpenDialogs().Select(static dialog => dialog.Owner.Name) ?? [])}";

    private void Act(string what, Action act)
    {
        Note(what);
        try
        {
            act();
        }
        catch (JourneyException e)
        {
            Note(e.Message);
        }
    }

    private void Listen() => Pointer.Tapped += thing => Note(thing.Path[(thing.Path.IndexOf(')') + 1)..]);

    private void Note(string what)
    {
        latest.Enqueue($"{taps} {what}");
        if (latest.Count > Remembered)
            latest.Dequeue();
    }
}
