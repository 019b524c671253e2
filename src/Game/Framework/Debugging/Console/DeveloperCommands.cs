/*
 * Gives the developers' console its commands and its first watches. The table All holds a usage
 * line, a help text and an action for each command; AddTo registers the rows with the console, and
 * "help" prints the same table. An action gets the words after the command, and it reports bad
 * input by throwing: AddTo catches that and writes an error line. Names of records go through
 * Record, which finds them whatever their letters and hands back the record, so that later steps
 * work with the id as it is really spelled.
 */
using System.Globalization;

namespace Shopvane;

/// <summary>
/// What the console can do to the game. Commands take what they are given in small letters, so names of records are found whatever
/// their letters. A feature with a command of its own registers it with the console, or starts under "event" by <see cref="Events"/>.
/// </summary>
public static class DeveloperCommands
{
    /// <summary>What "event" can start, by name.</summary>
    public static IDictionary<string, Action> Events => EventTable.Value;

    /// <summary>
    /// The keys are compared letter by letter, and commands arrive in small letters, so a key with
    /// a capital would not be found from the console.
    /// </summary>
    private static readonly PerRun<Dictionary<string, Action>> EventTable = new(static () => new() { ["rush"] = StartRushHour, ["star"] = SendStar, ["knight"] = static () => AllianceKnightsManager.Receive("Knight_Free_01") });

    /// <summary>
    /// The first word of the usage is the command's name, and the whole usage is the answer to bad
    /// input, so both must stay true to what the action reads. An action may take words[0]
    /// unchecked, since a missing word ends in that answer. "give coin" gives 1, "give coin -5"
    /// takes 5 away.
    /// </summary>
    private static readonly (string Usage, string Help, Action<string[]> Run)[] All =
    [
        ("help", "this list", static _ => ShowHelp()),
        ("level N", "the player's level", static words => SetLevel(Number(words[0]))),
        ("praise N", "the market's praise level", static words => SetPraiseLevel(Number(words[0]))),
        ("give ITEM [N]", "coin, key, xp, market_energy, or any goods; takes below 0", static words => Give(words[0], words.Length > 1 ? Number(words[1]) : 1)),
        ("find TEXT", "records whose id holds it", static words => Find(words[0])),
        ("later 1d2h30m", "moves the clock ahead; the game thinks the computer slept", static words => Clock.Source.Advance(Seconds(words[0]))),
        ("hour 21", "of the farm's day", static words => SceneObject.FindFirst<DayNightCycle>()!.Hour = Number(words[0])),
        ("speed X", "of the game; 1 is normal", static words => Clock.TimeScale = float.Parse(words[0], CultureInfo.InvariantCulture)),
        ("quests [TEXT]", "running ones, or those whose id holds it", static words => ShowQuests(words.ElementAtOrDefault(0))),
        ("quest ID", "starts it", static words => WQQuestManager.Instance!.StartQuest(Record<ProtoQuest>(words[0]))),
        ("finish ID", "ends a quest with its rewards", static words => WQQuestManager.Instance!.CompleteQuest(Record<ProtoQuest>(words[0]), true)),
        ("event [NAME]", "starts one, or lists them", StartEvent),
        ("flag NAME [N]", "shows or sets a flag", SetFlag),
        ("open DIALOG", "by the end of its template's name", Open),
        ("variant EXPERIMENT N", "puts the player into a variant for good; - lets chance decide", SetVariant),
        ("reminders", "what would come if the player left now", static _ => ShowReminders()),
        ("land", "opens all of the farm's land", static _ => LandExpansionManager.Instance?.TakeAllExpansions()),
        ("ground", "colours the farm's cells, red where one is taken; again to hide them", static _ => MapCollisionController.Toggle()),
        ("export CLASS", "writes all its records, such as ProtoMill, into a file to edit", static words => Say(CrackSerializer.ExportByClassName(words[0]))),
        ("override CLASS", "takes over what was edited there", static words => Say($"{CrackSerializer.OverrideByClassName(words[0])} records")),
        ("watch FUNCTION [ARGUMENTS]", "shows what a function of the design data gives", Watch),
        ("save", "at once", static _ => WQGameManager.Instance?.SaveUserBlob(true)),
    ];

    /// <summary>
    /// Registers each row under the first word of its usage: "give ITEM [N]" becomes "give".
    /// </summary>
    internal static void AddTo(WQDebugConsole console)
    {
        foreach (var (usage, _, run) in All)
            console.RegisterCommandCallback(usage.Split(' ')[0], words =>
            {
                try
                {
                    // Empty words are dropped first, so that extra spaces cannot shift the
                    // arguments.
                    run(Array.FindAll(words, static word => word.Length > 0));
                }
                catch (Exception e) when (e is FormatException or IndexOutOfRangeException or OverflowException or KeyNotFoundException)
                {
                    // An unknown name brings its own message. A missing word, a malformed number
                    // or one too large for an int shows the usage instead. Exceptions of other
                    // kinds are not caught here.
                    console.LogMessage(e is KeyNotFoundException ? e.Message : usage, WQDebugConsole.MessageTypes.Error);
                }
            });
    }

    /// <summary>What a developer wants to see first.</summary>
    internal static void WatchTheGame()
    {
        // Each watch is given a function and not a value, so that the figure can be read afresh
        // later.
        _ = new WatchCall("time", static () => Clock.LocalNow.ToString("ddd HH:mm:ss", CultureInfo.InvariantCulture));
        _ = new WatchCall("speed", static () => Clock.TimeScale);
        _ = new WatchCall("level", static () => InventoryHelper.CountOf("level"));
        _ = new WatchCall("xp", static () => InventoryHelper.CountOf("xp"));
        _ = new WatchCall("coins", static () => InventoryHelper.CountOf("coin"));
        _ = new WatchCall("gems", static () => InventoryHelper.CountOf("key"));
        _ = new WatchCall("praise level", static () => SuperMarketMgr.Instance.curPriseLevel);
        _ = new WatchCall("customers", static () => MarketTools.NpcBuyerNumber_SelfMarket);
        // Without a manager or a running quest this yields null instead of throwing.
        _ = new WatchCall("quest", static () => WQQuestManager.Instance?.runningQuest?.id);
    }

    private static void Say(string text) => WQDebugConsole.Log(text);

    /// <summary>
    /// Takes whole numbers with an optional sign. "abc" or "1.5" throws FormatException and
    /// 3000000000 throws OverflowException; AddTo answers both with the usage.
    /// </summary>
    private static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

    private static void ShowHelp()
    {
        foreach (var (usage, help, _) in All)
            Say($"{usage}: {help}");
    }

    /// <summary>
    /// Only a fall is written to the level itself: from 12 to 10 it removes 2. On the way up just
    /// the experience is set, to what the wanted level requires. A level without a record changes
    /// nothing.
    /// </summary>
    private static void SetLevel(int level)
    {
        if (WQProtoDatabase.GetProtoLevelForLevel(level) is not { } record || InventoryHelper.Currency is not { } purse)
            return;
        // The level falls first, or it would bring the experience back.
        if (purse.GetCount("level") is var held && held > record.level)
            purse.Remove("level", held - record.level, "console");
        HUD.SetCurrency("xp", record.xpRequirement);
    }

    /// <summary>
    /// AddPrise takes a difference, so the present total is subtracted from the wanted one: for 500
    /// with 320 held it adds 180, and for a lower level the difference is negative.
    /// </summary>
    private static void SetPraiseLevel(int level) =>
        SuperMarketMgr.AddPrise(MarketConfManager.instance!.GetPriseDataByPriseLevel(level) - SuperMarketMgr.Instance.mPrise, true);

    private static void Give(string name, int amount)
    {
        // The id comes from the record and not from the typed word, so the exact comparisons below
        // hold. An unknown name throws here, before anything is changed.
        var item = Record<ProtoInventoryItem>(name).id!;
        // The market counts these two itself.
        if (item == "market_prise")
            SuperMarketMgr.AddPrise(amount, true);
        else if (item == "market_energy")
            SuperMarketMgr.AddEnergy(amount, true);
        else
            HUD.AdjustCurrency(item, amount);
    }

    private static void Find(string text)
    {
        // While no records are loaded the list is empty and nothing is printed.
        foreach (var (id, record) in WQProtoDatabase.datas ?? [])
            if (id.Contains(text, StringComparison.OrdinalIgnoreCase))
                Say($"{id} ({record.GetType().Name})");
    }

    private static void ShowReminders()
    {
        if (NotificationManager.Instance?.Preview() is not { } plan)
            return;
        // Both groups pass through the same loop, and each prints its count first, so an empty one
        // still shows as 0.
        foreach (var (heading, reminders) in (ReadOnlySpan<(string, List<NotificationItem>)>)[("Planned", plan.Planned), ("Held back", plan.HeldBack)])
        {
            Say($"{heading}: {reminders.Count}");
            foreach (var reminder in reminders)
                Say($"  {WQTime.ToLocalDateTime(reminder.triggerTimeSeconds):g} {reminder.uniqueId}: {reminder.message}");
        }
    }

    /// <summary>
    /// Looks through the records of one type and takes the first whose key matches without regard
    /// to case. No match gives a default pair with a null value, and that, like a type without
    /// records, ends in the exception whose message AddTo shows.
    /// </summary>
    private static T Record<T>(string name) where T : class =>
        WQProtoDatabase.GetDataByType<T>()?.FirstOrDefault(pair => pair.Key.Equals(name, StringComparison.OrdinalIgnoreCase)).Value
        ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} {name}");

    /// <summary>"90", "1h30m" or "2d" in seconds.</summary>
    private static double Seconds(string word)
    {
        // Digits gather in number until a unit letter turns them into seconds. "1h30m" adds 1 *
        // 3600, then 30 * 60, which makes 5400.
        var (sum, number) = (0.0, "");
        foreach (var letter in word)
        {
            if (letter is 'd' or 'h' or 'm' or 's')
            {
                // A unit without digits before it, as in "h", fails in Number with a
                // FormatException, and so the usage is shown.
                sum += Number(number) * (letter switch { 'd' => 86400.0, 'h' => 3600.0, 'm' => 60.0, _ => 1.0 });
                number = "";
            }
            else
            {
                number += letter;
            }
        }
        // Digits left without a unit count as seconds: "1m30" gives 90.
        return number.Length > 0 ? sum + Number(number) : sum;
    }

    private static void ShowQuests(string? text)
    {
        // Without a text only active quests are listed; with one, quests in any state whose id
        // contains it. Each task shows as progress/amount, such as 2/5.
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>())
            if (text is null ? quest.runtimeState == ProtoQuestState.Active : quest.id!.Contains(text, StringComparison.OrdinalIgnoreCase))
                Say($"{quest.id}: {quest.runtimeState} {string.Join(", ", quest.tasks.Select(static task => $"{task.runtimeProgress}/{task.amount}"))}");
    }

    private static void StartEvent(string[] words)
    {
        if (words.Length == 0)
            Say(string.Join(", ", Events.Keys));
        else
            (Events.TryGetValue(words[0], out var start) ? start : throw new KeyNotFoundException($"There is no event {words[0]}"))();
    }

    /// <summary>
    /// Goes through the HUD's own click handler rather than starting anything itself. Without a
    /// market HUD it does nothing.
    /// </summary>
    private static void StartRushHour()
    {
        if (MarketHud.Instance is not { } hud)
            return;
        hud.energyThumb.Active = true;
        hud.OnThumbClick();
    }

    /// <summary>The next star that is due comes now; one is known from then on.</summary>
    private static void SendStar()
    {
        if (MarketStarNpcManager.Instance is not { } stars)
            return;
        // Three steps, each building on the one before: at least one star must be unlocked, then
        // an unlocked visit must be waiting, and then its wait is cut to 0. The first two act only
        // when their condition is not met yet.
        if (!MarketConfManager.instance!.marketStarNpcs.Keys.Any(stars.isNpcUnlocked))
            stars.setNpcUnlock(MarketConfManager.instance.marketStarNpcs.Keys.First());
        if (!stars.getTaskList().taskList.Exists(static visit => visit.isUnlocked && visit.TaskState == StarNpcTaskState.Wait))
            stars.toNextTask();
        // The list is fetched again, because toNextTask may have changed it. If still no visit
        // waits, nothing happens.
        if (stars.getTaskList().taskList.Find(static visit => visit.isUnlocked && visit.TaskState == StarNpcTaskState.Wait) is { } next)
            (next.pause, next.leftSeconds) = (false, 0f);
    }

    private static void SetFlag(string[] words)
    {
        // A flag that is already held keeps its own spelling, so "MyFlag" is found by "myflag". A
        // name not held is used as typed.
        var name = InventoryHelper.Flags?.GetAllItems().Find(key => key.Equals(words[0], StringComparison.OrdinalIgnoreCase)) ?? words[0];
        if (words.Length > 1)
            InventoryHelper.SetFlag(name, Number(words[1]));
        // Reads the flag back after any change, so the line shows what is really stored.
        Say($"{name} = {InventoryHelper.GetFlag(name)}");
    }

    private static void Open(string[] words)
    {
        // No dialog as the result counts as an unknown name, which AddTo reports with this
        // message.
        if (WQUIManager.Instance?.OpenDialogByName(words[0]) == null)
            throw new KeyNotFoundException($"There is no dialog {words[0]}");
    }

    private static void SetVariant(string[] words)
    {
        // The experiment is looked up before the second word is read, so a wrong name is reported
        // even when the variant is missing.
        var experiment = Record<ProtoExperiment>(words[0]).id!;
        if (words[1] == "-")
            ExperimentManager.Debug_ClearExperimentOverride(experiment);
        else
            ExperimentManager.Debug_SetExperimentOverride(experiment, Number(words[1]));
    }

    private static void Watch(string[] words)
    {
        var function = ProtoExpression.FunctionTable.Keys.FirstOrDefault(name => name.Equals(words[0], StringComparison.OrdinalIgnoreCase))
            ?? throw new KeyNotFoundException($"There is no function {words[0]}");
        // A word that matches a record's id takes that id's spelling; any other word stays as
        // typed.
        var arguments = words[1..].Select(static word => WQProtoDatabase.datas?.Keys.FirstOrDefault(id => id.Equals(word, StringComparison.OrdinalIgnoreCase)) ?? word);
        // The stream is in postfix order: the arguments, their count, the function's name, then
        // the call sign. "watch isonline" becomes "0", "isOnline", "()". The count leaves out
        // words[0], which is the function itself.
        var expression = new ProtoExpression { rpnStream = [.. arguments, $"{words.Length - 1}", function, "()"] };
        _ = new WatchCall(string.Join(' ', words), () => Evaluate(expression));
    }

    /// <summary>
    /// The watch calls this whenever it wants the value, outside the reach of AddTo's catch. An
    /// expression that fails therefore shows its message as the value.
    /// </summary>
    private static object? Evaluate(ProtoExpression expression)
    {
        try
        {
            return expression.RPNEvaluate();
        }
        catch (Exception e) when (e is ExpressionException or ArgumentException or InvalidCastException)
        {
            return e.Message;
        }
    }
}
