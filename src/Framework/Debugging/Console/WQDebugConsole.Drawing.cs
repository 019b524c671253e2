namespace Shopvane;

public partial class WQDebugConsole
{
    /// <summary>A scroll position beyond the end of any log, where its newest line is visible.</summary>
    private const float AtEnd = 50000f;

    private const float LogHeight = 330f, TextWidth = 255f;

    private static readonly Color Magenta = new(1f, 0.4f, 1f);

    private Mode _mode;
    private string _inputString = "";
    private Rect _windowRect = new(30f, 30f, 300f, 450f);
    private Vector2 _logScrollPos, _watchVarsScrollPos;
    private bool _isOpen, wantsKeys;

    public override void OnGui(Gui gui)
    {
        if (!_isOpen)
            return;
        gui.Depth = -1000;
        _windowRect = gui.Window(nameof(WQDebugConsole), _windowRect, "Debug Console  v" + VersionText, () =>
        {
            gui.Space(5f);
            switch (_mode)
            {
                case Mode.Log:
                    DrawLog(gui);
                    break;
                case Mode.CopyLog:
                    DrawCopy(gui);
                    break;
                default:
                    DrawWatchVars(gui);
                    break;
            }
        });
    }

    private void Show(bool isOpen) => _isOpen = wantsKeys = isOpen;

    private void DrawLog(Gui gui)
    {
        gui.Label("Normal Log:");
        _logScrollPos = gui.Scroll(_logScrollPos, LogHeight, () =>
        {
            foreach (var message in _messages)
            {
                gui.Color = ColorOf(message);
                gui.Label(">> " + message.Text, TextWidth);
            }
            gui.Color = Color.White;
        });
        gui.Space(4f);
        gui.Row(() =>
        {
            if (wantsKeys && gui.FocusNextField())
                wantsKeys = false;
            _inputString = gui.Field(_inputString, 0f, out var isEntered);
            if (gui.Button("Enter", 70f, 20f) || isEntered)
                Enter();
        });
        gui.Space(4f);
        Buttons(gui, Mode.CopyLog, Mode.WatchVars, canClose: true);
    }

    private void DrawCopy(Gui gui)
    {
        gui.Label("Copy Log:");
        _logScrollPos = gui.Scroll(_logScrollPos, LogHeight, () => gui.Label(CopyText(), TextWidth));
        gui.Space(4f);
        Buttons(gui, Mode.Log, Mode.WatchVars);
    }

    private void DrawWatchVars(Gui gui)
    {
        gui.Label("Watched Vars:");
        _watchVarsScrollPos = gui.Scroll(_watchVarsScrollPos, LogHeight, () =>
        {
            foreach (var (name, value) in _watchVarTable)
                gui.Row(() =>
                {
                    gui.Space(2f);
                    gui.Label(name + ": ");
                    gui.FlexibleSpace();
                    gui.Label(value.GetValue()?.ToString() ?? "");
                    gui.Space(2f);
                });
        });
        gui.Space(4f);
        Buttons(gui, Mode.Log, Mode.CopyLog);
    }

    private void Buttons(Gui gui, Mode first, Mode second, bool canClose = false) => gui.Row(() =>
    {
        gui.FlexibleSpace();
        foreach (var mode in (Mode[])[first, second])
            if (gui.Button(NameOf(mode), 95f, 20f))
                Turn(mode);
        if (canClose && gui.Button("Close", 75f, 20f))
            Show(isOpen: false);
        gui.FlexibleSpace();
    });

    /// <summary>Changes the view. The text to copy is put on the clipboard as soon as it is shown.</summary>
    private void Turn(Mode mode)
    {
        _mode = mode;
        if (mode == Mode.CopyLog)
            Clipboard.Write?.Invoke(CopyText());
    }

    private void Enter()
    {
        var line = _inputString;
        _inputString = "";
        EvalInputString(line);
    }

    private Color ColorOf(in Message message) => message switch
    {
        { UsesCustomColor: true } => message.DisplayColor,
        { Type: MessageTypes.Error } => Color.Red,
        { Type: MessageTypes.Warning } => Color.Yellow,
        { Type: MessageTypes.Command } => Magenta,
        { Type: MessageTypes.System } => Color.Green,
        _ => _defaultTextColor,
    };

    private static string NameOf(Mode mode) => mode switch
    {
        Mode.Log => "Normal Mode",
        Mode.CopyLog => "Copy Log",
        _ => "Watch Vars",
    };

    private enum Mode
    {
        Log,
        CopyLog,
        WatchVars,
    }
}
