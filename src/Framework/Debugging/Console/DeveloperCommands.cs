using System.Globalization;

namespace Shopvane;

/// <summary>The console's general commands. Names of records can be typed in upper or lower case.</summary>
public sealed class DeveloperCommands : Feature
{
    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("help", "this list", static _ => ShowHelp()),
        new("level N", "the player's level", static words => SetLevel(Number(words[0]))),
        new("find TEXT", "records whose id holds it", static words => Find(words[0])),
        new("later 1d2h30m", "moves the clock ahead; the game thinks the computer slept", static words => Clock.Source.Advance(Seconds(words[0]))),
        new("speed X", "of the game; 1 is normal", static words => Clock.TimeScale = float.Parse(words[0], CultureInfo.InvariantCulture)),
        new("flag NAME [N]", "shows or sets a flag", SetFlag),
        new("open DIALOG", "by the end of its template's name", Open),
        new("variant EXPERIMENT N", "puts the player into a variant for good; - lets chance decide", SetVariant),
        new("export CLASS", "writes all its records, such as ProtoMill, into a file to edit", static words => Say(CrackSerializer.ExportByClassName(words[0]))),
        new("override CLASS", "takes over what was edited there", static words => Say($"{CrackSerializer.OverrideByClassName(words[0])} records")),
        new("watch FUNCTION [ARGUMENTS]", "shows what a function of the design data gives", Watch),
        new("save", "at once", static _ => WQGameManager.Instance?.SaveUserBlob(saveImmediate: true)),
    ];

    public static void Say(string text) => WQDebugConsole.Log(text);

    public static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

    public static T Record<T>(string name) where T : class =>
        WQProtoDatabase.GetDataByType<T>()?.FirstOrDefault(pair => pair.Key.Equals(name, StringComparison.OrdinalIgnoreCase)).Value
        ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} {name}");

    private static void ShowHelp()
    {
        foreach (var command in All.SelectMany(static feature => feature.Commands))
            Say($"{command.Usage}: {command.Help}");
    }

    private static void SetLevel(int level)
    {
        if (WQProtoDatabase.GetProtoLevelForLevel(level) is not { } record || InventoryHelper.Currency is not { } purse)
            return;
        // The level is lowered first, because a higher one would bring the experience back.
        if (purse.GetCount("level") is var held && held > record.level)
            purse.Remove("level", held - record.level, "console");
        var missing = record.xpRequirement - purse.GetCount("xp");
        if (missing < 0)
            purse.Remove("xp", -missing, "console");
        else
            purse.Add("xp", missing, "console", allowMaxOverflow: true);
        // Away from the farm, a new level would otherwise wait for its celebration.
        WQLevelManager.Instance?.Normalize();
    }

    private static void Find(string text)
    {
        foreach (var (id, record) in WQProtoDatabase.datas ?? [])
            if (id.Contains(text, StringComparison.OrdinalIgnoreCase))
                Say($"{id} ({record.GetType().Name})");
    }

    /// <summary>Reads "90", "1h30m" or "2d" as seconds.</summary>
    private static double Seconds(string word)
    {
        var (sum, number) = (0.0, "");
        foreach (var letter in word)
        {
            if (letter is 'd' or 'h' or 'm' or 's')
            {
                sum += Number(number) * (letter switch { 'd' => 86400.0, 'h' => 3600.0, 'm' => 60.0, _ => 1.0 });
                number = "";
            }
            else
            {
                number += letter;
            }
        }
        return number.Length > 0 ? sum + Number(number) : sum;
    }

    private static void SetFlag(string[] words)
    {
        var name = InventoryHelper.Flags?.GetAllItems().Find(key => key.Equals(words[0], StringComparison.OrdinalIgnoreCase)) ?? words[0];
        if (words.Length > 1)
            InventoryHelper.SetFlag(name, Number(words[1]));
        Say($"{name} = {InventoryHelper.GetFlag(name)}");
    }

    private static void Open(string[] words)
    {
        if (WQUIManager.Instance?.OpenDialogByName(words[0]) == null)
            throw new KeyNotFoundException($"There is no dialog {words[0]}");
    }

    private static void SetVariant(string[] words)
    {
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
        var arguments = words[1..].Select(static word =>
            WQProtoDatabase.datas?.Keys.FirstOrDefault(id => id.Equals(word, StringComparison.OrdinalIgnoreCase)) ?? word);
        var expression = new ProtoExpression { rpnStream = [.. arguments, $"{words.Length - 1}", function, "()"] };
        _ = new WatchCall(string.Join(' ', words), () => Evaluate(expression));
    }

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
