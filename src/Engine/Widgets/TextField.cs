using System.Globalization;

namespace Shopvane.Engine;

/// <summary>A line that the player types into. Its label holds only what was typed; a hint of its own shows while it is empty.</summary>
public class TextField : Component
{
    private const double FirstRepeat = 0.45, NextRepeat = 0.04;
    private const float CaretWidth = 2f;

    public Label? label;
    public Label? hint;
    public SceneObject? caret;

    /// <summary>0 sets no limit.</summary>
    public int maxLetters;

    public bool isPassword;

    /// <summary>What is typed after a touch replaces the old number.</summary>
    public bool isNumber;

    /// <summary>Called with the text when the player presses Enter.</summary>
    public Callback? submit;

    private string text = "";

    private bool isAllChosen;

    private double repeatAt;

    /// <summary>The field that takes what is typed.</summary>
    public static TextField? Focused { get; private set; }

    private bool IsFocused => ReferenceEquals(Focused, this);

    public Action<string>? OnSubmitted { get; set; }

    /// <summary>Called with the text when the player presses Enter or turns to something else.</summary>
    public Action<string>? OnLeft { get; set; }

    /// <summary>Setting it submits nothing.</summary>
    public string Text
    {
        get => text;
        set
        {
            var letters = StringInfo.ParseCombiningCharacters(value);
            isAllChosen = false;
            text = maxLetters > 0 && letters.Length > maxLetters ? value[..letters[maxLetters]] : value;
            Show();
        }
    }

    public override void Awake() => Show();

    public override void OnDisable() => LoseFocus();

    [Callable]
    public void OnPress(bool pressed)
    {
        if (!pressed)
            return;
        isAllChosen = isNumber && text.Length > 0;
        Enter();
    }

    public void Enter()
    {
        if (!IsFocused)
            Focused?.Leave();
        Focused = this;
        Show();
    }

    /// <summary>Lets what is typed next take the place of the whole text.</summary>
    public void ChooseAll()
    {
        isAllChosen = text.Length > 0;
        Show();
    }

    public void Leave()
    {
        if (!IsFocused)
            return;
        LoseFocus();
        OnLeft?.Invoke(text);
    }

    public override void Update()
    {
        if (!IsFocused)
            return;
        if (caret != null)
            caret.Active = isAllChosen || Clock.UnscaledTime % 1.0 < 0.6;
        if (Keys.IsDown(Key.Backspace) && Clock.UnscaledTime >= repeatAt)
        {
            repeatAt = Clock.UnscaledTime + NextRepeat;
            Erase();
        }
    }

    internal void Type(InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Text:
                Insert(input.Text);
                break;
            case InputKind.KeyDown when input.Key == Key.Backspace:
                repeatAt = Clock.UnscaledTime + FirstRepeat;
                Erase();
                break;
            case InputKind.KeyDown when input.Key == Key.Enter:
                Leave();
                submit?.Invoke(text);
                OnSubmitted?.Invoke(text);
                break;
            case InputKind.KeyDown when input.Key == Key.Escape:
                Leave();
                break;
            case InputKind.KeyDown when input.Key == Key.V && Keys.IsDown(Key.Control):
                Insert(Clipboard.Paste().ReplaceLineEndings(" "));
                break;
            case InputKind.KeyDown when input.Key == Key.A && Keys.IsDown(Key.Control):
                ChooseAll();
                break;
        }
    }

    private void LoseFocus()
    {
        if (!IsFocused)
            return;
        (Focused, isAllChosen) = (null, false);
        Show();
    }

    private void Insert(string? typed) => Text = (isAllChosen ? "" : text) + typed;

    private void Erase()
    {
        if (isAllChosen)
        {
            Text = "";
            return;
        }
        var letters = StringInfo.ParseCombiningCharacters(text);
        if (letters.Length > 0)
            Text = text[..letters[^1]];
    }

    private void Show()
    {
        if (label != null)
            label.Text = isPassword ? new string('•', new StringInfo(text).LengthInTextElements) : text;
        if (hint != null)
            hint.Owner.Active = text.Length == 0 && !IsFocused;
        if (caret == null)
            return;
        caret.Active = IsFocused;
        if (label == null)
            return;
        // When all the text is chosen, the caret covers it as a highlight.
        var (start, length) = (label.Owner.LocalPosition.X, label.PrintedSize.X);
        caret.LocalScale = caret.LocalScale with { X = isAllChosen ? length + 6f : CaretWidth };
        caret.LocalPosition = caret.LocalPosition with { X = isAllChosen ? start + length / 2f : start + length + 2f };
        if (caret.Get<ColorBox>() is { } box)
            box.color = box.color.WithAlpha(isAllChosen ? 0.3f : 1f);
    }
}
