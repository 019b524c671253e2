using System.Diagnostics;
using System.Numerics;
using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>
/// A player who taps, drags and presses keys at random, sometimes several times in a frame, stays away for a long time, and closes or kills the game
/// in the middle. Again and again it is checked that the game responds, that every way is open, and that it comes back as it was left.
/// </summary>
internal sealed class Restless : IDisposable
{
    private const int TapsInARow = 250, Remembered = 60, ThingsUnderWay = 8, SleepsOverQuestion = 8, Choice = 4;

    /// <summary>Draws only one frame out of this many. Nobody looks, and drawing would take most of the time.</summary>
    private const int FramesADrawing = 60;

    /// <summary>From the smallest window to a very wide screen, with half a screen in between.</summary>
    private static readonly (int Width, int Height)[] Sizes = [(960, 540), (960, 1080), (1280, 720), (1280, 1024), (1920, 1080), (3440, 1440)];

    private static readonly Key[] EditingKeys =
        [Key.Left, Key.Right, Key.Home, Key.End, Key.Backspace, Key.Delete, Key.Tab, Key.Enter, Key.A, Key.C, Key.V, Key.X];

    private static readonly AnswerKind[] Answers = [AnswerKind.Right, AnswerKind.Twice, AnswerKind.Late, AnswerKind.Never];

    private readonly PlayerFolder player = new();
    private readonly GameDriver game;
    private readonly WayHome home;
    private readonly PriceTags tags;
    private readonly Offers offers;
    private readonly Random luck;
    private readonly Queue<string> latest = [];

    /// <summary>How often the player has gone to a place, by its name, or touched a thing, by its path.</summary>
    private readonly Dictionary<string, int> visits = [];

    /// <summary>What was done since then to check the game. A list of its own, so that it doesn't push out what led to a finding.</summary>
    private readonly Queue<string> tries = [];

    private MarketBooks? books;
    private bool isPrepared, mayLeave, isLookingAfter;
    private int taps, findings;

    /// <param name="level">0 for a newcomer who goes through everything that new players do.</param>
    private Restless(int seed, int level)
    {
        luck = new Random(seed);
        isPrepared = level == 0;
        // Each season has other events.
        var begin = new DateTime(2026, 1, 1, 8, 0, 0, DateTimeKind.Utc).AddDays(luck.Next(365));
        game = new GameDriver(Begin, begin: begin) { DrawEvery = FramesADrawing };
        home = new WayHome(game, Act);
        tags = new PriceTags(game);
        offers = new Offers(game, home, luck);
        game.Restarted += Listen;
        Listen();
        if (!isPrepared)
        {
            SettledPlayer.Prepare(game, level);
            isPrepared = true;
            Restart(3600);
        }
    }

    public static int Run(int seed, int level, double minutes)
    {
        using var hands = new Restless(seed, level);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalMinutes < minutes;)
        {
            hands.mayLeave = hands.luck.Next(2) == 0;
            if (level > 0)
                hands.BeginSomething();
            for (var i = 0; i < TapsInARow; i++)
            {
                hands.tags.Read();
                hands.DoAnything();
                hands.Check("at once", hands.CheckErrors);
                hands.Check("a price", hands.tags.Check);
            }
            hands.isLookingAfter = true;
            hands.LookAfterTheGame();
            hands.isLookingAfter = false;
            hands.tries.Clear();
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

    private void Restart(double secondsLater = 0)
    {
        game.SaveAndRestart(secondsLater);
        books = null;
    }

    private void DoAnything()
    {
        taps++;
        if (App.QuitRequested)
            Act("has left", () => Restart(luck.Next(100)));
        if (luck.Next(SleepsOverQuestion) == 0 && WQUIManager.Instance?.TopWindow?.Get<WQGenericMultifunctionDialog>() is not null)
            Act("sleeps before a question", Sleep);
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
                Act("types", () => game.Type(luck.Next(3) == 0 ? "Ж🐮\"<b>&１۲" : $"{luck.Next(1000)}"));
                break;
            case < 44:
                Act("turns the wheel", TurnWheel);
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
                Act("sleeps", Sleep);
                break;
            case 70 when mayLeave:
                Act("closes the game", () => Restart(luck.Next(3) == 0 ? luck.Next(5 * 24 * 3600) : luck.Next(60)));
                break;
            case 71 when mayLeave:
                Act("pulls the plug", () =>
                {
                    game.KillAndRestart(luck.Next(60));
                    books = null;
                });
                break;
            case 72 when mayLeave:
                Act("chooses a language", () =>
                {
                    PlayerLanguage.Choose(luck.Next(2) == 0 ? "zh_CN" : "en_US");
                    WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
                    WQGameManager.Reload();
                    books = null;
                });
                break;
            case 73:
                Act("resizes the window", Resize);
                break;
            case > 73 and < 78:
                Act("is interrupted with the finger down", HoldThrough);
                break;
            case >= 78 and < 81:
                Act("edits a text", EditText);
                break;
            case 81:
                Act("has no network, or has it again", () => JourneySteps.All["network"](luck.Next(2) == 0 ? "on" : "off"));
                break;
            case 82:
                Act("has a full disk for a while", FillDisk);
                break;
            case 83:
                Act("hides the window", Hide);
                break;
            case > 83 and < 88:
                Act("uses several fingers", UseFingers);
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
        var (place, isSame) = (Pixel(Somewhere()), luck.Next(3) == 0);
        for (var left = luck.Next(2, 6); left > 0; left--)
        {
            foreach (var kind in (ReadOnlySpan<InputKind>)[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp])
                InputQueue.Add(new InputEvent(kind, place));
            place = isSame ? place : Pixel(Somewhere());
        }
    }

    /// <summary>Many wheels and trackpads report small parts of a turn, several in a frame, and turns to the side.</summary>
    private void TurnWheel()
    {
        var most = luck.Next(2) == 0 ? 5f : 0.3f;
        var turn = new InputEvent(InputKind.Wheel, Pixel(Somewhere()), Delta: Turns(), Across: Turns());
        for (var left = luck.Next(1, 9); left > 0; left--)
            InputQueue.Add(turn);

        float Turns() => (luck.NextSingle() * 2f - 1f) * most;
    }

    /// <summary>Moves up to three fingers over the screen, and lifts them in any order. The system also reports the first one as a mouse.</summary>
    private void UseFingers()
    {
        var first = Pixel(Somewhere());
        InputQueue.Add(new InputEvent(InputKind.PointerMove, first));
        InputQueue.Add(new InputEvent(InputKind.PointerDown, first));
        InputQueue.Add(new InputEvent(InputKind.Finger, first));
        for (var left = luck.Next(20); left > 0; left--)
        {
            game.Run(luck.NextSingle() * 0.1f);
            var kind = luck.Next(5) == 0 ? InputKind.FingerUp : InputKind.Finger;
            InputQueue.Add(new InputEvent(kind, Pixel(Somewhere()), luck.Next(3)));
        }
        InputQueue.Add(new InputEvent(InputKind.PointerUp, Pixel(Somewhere())));
        for (var finger = 0; finger < 3; finger++)
            InputQueue.Add(new InputEvent(InputKind.FingerUp, Button: finger));
    }

    /// <summary>No frames run while the window is minimised or hidden.</summary>
    private void Hide()
    {
        App.Pause(true);
        Clock.Source.Advance(mayLeave ? luck.Next(5 * 24 * 3600) : luck.Next(60));
        App.Pause(false);
    }

    private void Resize()
    {
        var (width, height) = Sizes[luck.Next(Sizes.Length)];
        game.Resize(width, height);
    }

    private void FillDisk()
    {
        AtomicFile.Probe = static () => throw new IOException(Between.FullDisk);
        for (var left = luck.Next(30); left > 0; left--)
        {
            // The next tap may be on a price that has only just appeared.
            Check("a price", tags.Check);
            tags.Read();
            var place = Somewhere();
            game.TapAt(place.X, place.Y);
            game.Run(luck.NextSingle());
        }
        AtomicFile.Probe = null;
    }

    /// <summary>Takes something, and lets it go after what may happen meanwhile.</summary>
    private void HoldThrough()
    {
        var place = Pixel(Somewhere());
        InputQueue.Add(new InputEvent(InputKind.PointerMove, place));
        InputQueue.Add(new InputEvent(InputKind.PointerDown, place));
        game.Run(luck.NextSingle());
        InputQueue.Add(new InputEvent(InputKind.PointerMove, Pixel(Somewhere())));
        game.Run(0.1f);
        switch (luck.Next(5))
        {
            case 0:
                Resize();
                break;
            case 1:
                game.Strike(Key.Escape);
                break;
            case 2 when mayLeave:
                game.Skip(luck.Next(5 * 24 * 3600));
                break;
            case 3:
                Hide();
                break;
            default:
                App.Focus(false);
                game.Run(0.1f);
                App.Focus(true);
                break;
        }
        game.Run(luck.NextSingle());
        InputQueue.Add(new InputEvent(InputKind.PointerUp, Pixel(Somewhere())));
    }

    /// <summary>Presses all keys that change a text, alone or with others, and may leave words unfinished in an input method.</summary>
    private void EditText()
    {
        if (SceneObject.FindAll<TextField>() is not { Count: > 0 } fields)
            return;
        fields[luck.Next(fields.Count)].Enter();
        for (var left = luck.Next(40); left > 0; left--)
        {
            var words = luck.Next(3) == 0 ? "好🐮" : $"{luck.Next()}";
            switch (luck.Next(6))
            {
                case 0:
                    InputQueue.Add(new InputEvent(InputKind.UnfinishedText, Text: luck.Next(2) == 0 ? words : ""));
                    break;
                case 1:
                    game.Type(words);
                    break;
                default:
                    var with = luck.Next(3) switch { 0 => Key.Shift, 1 => Key.Control, _ => Key.Alt };
                    InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: with));
                    game.Strike(EditingKeys[luck.Next(EditingKeys.Length)]);
                    InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: with));
                    break;
            }
        }
    }

    /// <summary>Closes all windows and goes to the place that was visited least. Otherwise most taps would stay in windows that lead to each other.</summary>
    private void GoElsewhere()
    {
        for (var tries = 0; tries < 8 && WQUIManager.Instance?.HasOpenWindow == true; tries++)
        {
            game.Strike(Key.Escape);
            game.Run(0.5f);
        }
        var isVisit = WQGameManager.VisitMode || MarketHud.isVisitMode;
        var hasArrived = OnTheFarm.IsThere || MarketHud.Instance is { Owner.ActiveInHierarchy: true };
        if (!hasArrived || WQUIManager.Instance!.HasOpenWindow || FTUEManager.IsFTUEActive() || CloudTransition.flag)
            return;
        List<(string Name, Action Go)> places = [];
        // The farm's things are still there while the player is in the market, but out of reach.
        if (OnTheFarm.IsThere)
            foreach (var thing in SceneObject.FindAll<WQTouchDelegate>().Select(static touch => touch.Owner).DistinctBy(static thing => thing.Name))
                places.Add((thing.Name, () => Touch(thing)));
        if (!isVisit)
            places.AddRange(PlacesFromHome());
        if (places.Count == 0)
            return;
        var (name, go) = places.MinBy(one => (visits.GetValueOrDefault(one.Name), luck.Next()));
        visits[name] = visits.GetValueOrDefault(name) + 1;
        Act($"goes to {name}", go);
    }

    private IEnumerable<(string Name, Action Go)> PlacesFromHome()
    {
        var hud = OnTheFarm.IsThere ? HudPlace.Farm : HudPlace.Market;
        foreach (var entry in Enum.GetValues<HudGroup>().SelectMany(group => HudEntry.In(group, hud)))
            if (entry is { IsKnown: true, IsOpen: true })
                yield return (entry.Name, entry.Choose);
        // Nothing in the game leads to this window yet.
        yield return ("an order to be confirmed", Order);
        yield return ("a neighbour's market", () =>
        {
            var hosts = MarketConfManager.instance!.lstPlayersConf;
            MarketVisitOthersManager.Visit((ulong)hosts[luck.Next(hosts.Count)].uid, (VisitFocusArea)luck.Next(4));
        });
        if (Haoyou.friendInfoDic.Values.ToArray() is { Length: > 0 } friends)
            yield return ("a friend's farm", () => Haoyou.Visit(friends[luck.Next(friends.Length)]));
    }

    private static void Order()
    {
        if (SuperMarket.Instance!.shelfList.Select(static shelf => shelf.GoodsToOrder).FirstOrDefault(static goods => goods is not null) is { } goods)
            MarketShelf.Restock(goods, () => StoreHouseManager.RaiseStockGoods(goods), StoreHouseManager.StockCount);
    }

    /// <summary>Taps something on the farm, most of which lies outside the window.</summary>
    private void Touch(SceneObject thing)
    {
        WQRtsCameraController.Instance!.FocusAtLocation(thing.Position, 0f, null, 2f);
        game.Tap(thing.Name);
    }

    /// <summary>
    /// Picks where to tap next, in UI units from the middle: mostly what takes touches, and the newest of it most often. Of a few such things
    /// it is the one that was touched least. Otherwise windows that only open from other windows would hardly ever be reached.
    /// </summary>
    private Vector2 Somewhere()
    {
        var window = new Rect(0f, 0f, Screen.Width, Screen.Height);
        var middle = window.Center;
        var found = new List<(SceneObject Thing, Vector2 At)>();
        if ((WQUIManager.Instance?.HasOpenWindow == true ? luck.Next(8) > 0 : luck.Next(2) == 0) && SceneObject.FindAll<Collider>() is { Count: > 0 } things)
            for (var tries = 0; tries < 100 && found.Count < Choice; tries++)
            {
                var one = things[^(1 + (int)(MathF.Pow(luck.NextSingle(), 3f) * things.Count))];
                if (Camera.Showing(one.Owner.Layer)?.WorldToScreen(one.WorldBounds.Center) is not { } seen)
                    continue;
                var at = new Vector2(seen.X, seen.Y);
                if (window.Contains(at) && Pointer.Find(at, out _, out _) == one.Owner)
                    found.Add((one.Owner, at));
            }
        return found.Count > 0
            ? (found.MinBy(one => visits.GetValueOrDefault(one.Thing.Path)).At - middle) / Screen.PixelsPerUnit
            : new Vector2(luck.NextSingle() - 0.5f, luck.NextSingle() - 0.5f) * 2f * middle / Screen.PixelsPerUnit;
    }

    private static Vector2 Pixel(Vector2 place) => place * Screen.PixelsPerUnit + new Vector2(Screen.Width, Screen.Height) / 2f;

    private void LookAfterTheGame()
    {
        if (App.QuitRequested)
            Restart();
        Serve("all", AnswerKind.Right);
        JourneySteps.All["network"]("on");
        Check("the start", () => game.WaitFor(static () => WQStartupManager.Finished && MarketHud.Instance != null, "The game does not start", 60f));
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
        Check("the gifts", offers.CheckGifts);
        Check("a page of the farm", () => offers.CheckPage(HudPlace.Farm));
        Check("the way home", home.Go);
        Check("the purse", () =>
        {
            game.Run(3f);
            books?.CheckPurse();
            if (InventoryHelper.Currency!.Items.FirstOrDefault(static held => held.Value < 0) is { Key: { } item, Value: var count })
                throw new JourneyException($"{count} {item}");
        });
        Check("the saved game", CheckSave);
        Check("a page of the market", () => offers.CheckPage(HudPlace.Market));
        books = new MarketBooks(game);
        Check("at home", CheckErrors);
    }

    /// <summary>Starts several things at once, and may let a service answer late, twice or never.</summary>
    private void BeginSomething()
    {
        var player = new Hands(game);
        Act("arrives", player.Arrive);
        foreach (var (name, work) in luck.GetItems(UnderWay.All.ToArray(), ThingsUnderWay))
            Act(name, () =>
            {
                try
                {
                    work(player).GetEnumerator().MoveNext();
                }
                catch (Exception e) when (e is InvalidOperationException or NullReferenceException)
                {
                    // The player hasn't got that far in the game.
                }
            });
        string[] services = [.. StandIns.Web.Services, "publisher", "game"];
        Serve(services[luck.Next(services.Length)], Answers[luck.Next(Answers.Length)]);
    }

    private void Serve(string service, AnswerKind kind) => Act($"{service} answers {kind}", () => JourneySteps.All["console"]($"service {service} {kind}"));

    /// <summary>Skips some hours, or the time until the last second of the day.</summary>
    private void Sleep() => game.Skip(luck.Next(2) == 0 ? luck.Next(50) * 3600 : Hands.SecondsToMidnight - 1);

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
        var (before, after) = (Belongings.Count(), (SortedDictionary<string, int>?)null);
        Restart();
        WQEngineNotifications.GameDidLoad += () => after = Belongings.Count();
        game.WaitFor(() => after is not null, "It does not load", 60f);
        if (Belongings.Differences(before, after!) is { Length: > 0 } changes)
            throw new JourneyException(changes);
        game.Run(5f);
        home.Go();
    }

    /// <summary>Tries something from home, and again if something opened by itself just then.</summary>
    private void Try(Action attempt)
    {
        for (var tries = 1; ; tries++)
            try
            {
                home.Go();
                attempt();
                return;
            }
            catch (JourneyException) when (tries < 3)
            {
            }
    }

    private void CheckErrors()
    {
        if (game.TakeErrors().Where(static error => !error.Contains(Between.FullDisk)).ToList() is { Count: > 0 } errors)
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
            Console.WriteLine(
                $"== {what}, after {taps} taps: {e.Message}\n   {string.Join("\n   ", latest)}\n"
                + $"   then tried: {string.Join(", ", tries)}\n   {WayHome.Describe()}");
            latest.Clear();
            tries.Clear();
        }
    }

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

    private void Listen() => Pointer.Tapped += thing =>
    {
        visits[thing.Path] = visits.GetValueOrDefault(thing.Path) + 1;
        Note(thing.Path[(thing.Path.IndexOf(')') + 1)..]);
    };

    private void Note(string what)
    {
        var notes = isLookingAfter ? tries : latest;
        notes.Enqueue($"{taps} {what}");
        if (notes.Count > Remembered)
            notes.Dequeue();
    }
}
