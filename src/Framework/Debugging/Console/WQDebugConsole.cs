using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>The developers' console in the running game: the log, a line for commands, and values to watch.</summary>
public partial class WQDebugConsole : Component
{
    public delegate void DebugCommand(string[] args);

    public const float VERSION = 2f;

    /// <summary>The number of lines that are kept; older ones are dropped.</summary>
    public int _maxLinesForDisplay = 500;

    public Color _defaultTextColor = Color.White;

    private static WQDebugConsole? _instance;

    private readonly Dictionary<string, DebugCommand> _cmdTable = [];
    private readonly Dictionary<string, WatchVar> _watchVarTable = [];
    private readonly List<Message> _messages = [];
    private string? complaint;

    /// <summary>The console, which is made when it is first asked for.</summary>
    public static WQDebugConsole Instance
    {
        get
        {
            if (_instance == null)
                new SceneObject("Debug Console") { KeepAcrossLoads = true }.Add<WQDebugConsole>();
            return _instance!;
        }
    }

    public static bool IsOpen
    {
        get => Instance._isOpen;
        set => Instance.Show(value);
    }

    private static string VersionText { get; } = VERSION.ToString("0.00", CultureInfo.InvariantCulture);

    public override void Attached() => _instance = this;

    public override void Awake()
    {
        LogMessage(" WQDebugConsole version " + VersionText, MessageTypes.System);
        LogMessage(" ");
        RegisterCommandCallback("close", _ => Show(isOpen: false));
        RegisterCommandCallback("clear", _ => ClearLog());
        foreach (var command in Feature.All.SelectMany(static feature => feature.Commands))
            AddCommand(command);
    }

    public static void Log(string text) => Instance.LogMessage(text);

    public static void Log(string text, MessageTypes messageType) => Instance.LogMessage(text, messageType);

    public static void Log(string text, Color displayColor) => Instance.LogMessage(text, displayColor);

    public static void Log(string text, MessageTypes messageType, Color displayColor, bool useCustomColor) =>
        Instance.LogMessage(text, messageType, displayColor, useCustomColor);

    public static void LogError(string text) => Instance.LogMessage(text, MessageTypes.Error);

    public static void LogWarning(string text) => Instance.LogMessage(text, MessageTypes.Warning);

    public static void Clear() => Instance.ClearLog();

    public static void RegisterCommand(string commandString, DebugCommand commandCallback) => Instance.RegisterCommandCallback(commandString, commandCallback);

    public static void UnRegisterCommand(string commandString) => Instance.UnRegisterCommandCallback(commandString);

    public static void RegisterWatchVar(string name, WatchVar watchVar) => Instance.AddWatchVarToTable(name, watchVar);

    public static void UnRegisterWatchVar(string name) => Instance.RemoveWatchVarFromTable(name);

    public void LogMessage(string text) => LogMessage(text, MessageTypes.Normal);

    public void LogMessage(string text, MessageTypes messageType) => LogMessage(text, messageType, default, useCustomColor: false);

    public void LogMessage(string text, Color displayColor) => LogMessage(text, MessageTypes.Normal, displayColor, useCustomColor: true);

    public void LogMessage(string text, MessageTypes messageType, Color displayColor, bool useCustomColor)
    {
        if (messageType == MessageTypes.Error)
            complaint = text;
        if (_messages.Count >= _maxLinesForDisplay)
            _messages.RemoveAt(0);
        _messages.Add(new Message(text, messageType, displayColor, useCustomColor));
        _logScrollPos.Y = AtEnd;
    }

    public void ClearLog() => _messages.Clear();

    /// <summary>Adds a command. A name that is already taken keeps its first command.</summary>
    public void RegisterCommandCallback(string commandString, DebugCommand commandCallback)
    {
        if (!_cmdTable.TryAdd(commandString.ToLowerInvariant(), commandCallback))
            LogMessage($"There is a command {commandString} already", MessageTypes.Error);
    }

    public void UnRegisterCommandCallback(string commandString) => _cmdTable.Remove(commandString.ToLowerInvariant());

    public void AddWatchVarToTable(string name, WatchVar watchVar)
    {
        if (!_watchVarTable.TryAdd(name, watchVar))
            LogMessage($"{name} is watched already", MessageTypes.Error);
    }

    public void RemoveWatchVarFromTable(string name) => _watchVarTable.Remove(name);

    /// <summary>Runs what was typed: a command and its arguments, all in lower case.</summary>
    public void EvalInputString(string inputString)
    {
        if (inputString == "/?")
        {
            LogMessage("Command List: ", MessageTypes.System);
            foreach (var name in _cmdTable.Keys)
                LogMessage(name, MessageTypes.System);
            LogMessage("End Of Command List", MessageTypes.System);
            return;
        }
        var words = inputString.ToLowerInvariant().Split(' ');
        if (!_cmdTable.TryGetValue(words[0], out var command))
        {
            LogMessage("***Unknown Command***", MessageTypes.System);
            return;
        }
        command(words[1..]);
        LogMessage(inputString, MessageTypes.Command);
    }

    /// <summary>Runs a line of a script. Returns the error message, if there is one.</summary>
    public string? Run(string line)
    {
        complaint = _cmdTable.ContainsKey(line.Split(' ')[0].ToLowerInvariant()) ? null : $"The console knows no '{line}'";
        EvalInputString(line);
        return complaint;
    }

    /// <summary>The log as plain text, with tags that tell the kinds of lines.</summary>
    public string CopyText()
    {
        var text = new StringBuilder();
        foreach (var message in _messages)
            text.Append(">> ").Append(message.Tag is { } tag ? $"[{tag}]{message.Text}[/{tag}]" : message.Text).Append('\n');
        return text.ToString();
    }

    private void AddCommand(DeveloperCommand command) => RegisterCommandCallback(command.Usage.Split(' ')[0], words =>
    {
        try
        {
            command.Run(Array.FindAll(words, static word => word.Length > 0));
        }
        catch (Exception e) when (e is FormatException or IndexOutOfRangeException or OverflowException or KeyNotFoundException)
        {
            LogMessage(e is KeyNotFoundException ? e.Message : command.Usage, MessageTypes.Error);
        }
    });

    public enum MessageTypes
    {
        Normal,
        Error,
        Warning,
        Command,
        System,
    }

    private readonly record struct Message(string Text, MessageTypes Type, Color DisplayColor, bool UsesCustomColor)
    {
        public string? Tag => UsesCustomColor
            ? string.Create(CultureInfo.InvariantCulture,
                $"customColor(RGBA({DisplayColor.R:0.000}, {DisplayColor.G:0.000}, {DisplayColor.B:0.000}, {DisplayColor.A:0.000}))")
            : Type == MessageTypes.Normal ? null : Type.ToString().ToLowerInvariant();
    }
}
