using System.Globalization;
using System.Numerics;
using System.Text;

namespace Shopvane.Engine;

/// <summary>A line that the player types into. Its label shows the text, or the part around the caret; a hint of its own shows while it is empty.</summary>
public class TextField : Component
{
    private const double FirstRepeat = 0.45, NextRepeat = 0.04;
    private const float CaretWidth = 2f;

    /// <summary>How small the letters of a long text may get. Of an even longer one, only the part around the caret shows.</summary>
    private const float LeastFit = 0.6f;

    public Label? label;
    public Label? hint;
    public SceneObject? caret;

    /// <summary>0 sets no limit.</summary>
    public int maxLetters;

    public bool isPassword;

    /// <summary>What is typed after a touch replaces the old number.</summary>
    public bool isNumber;

    /// <summary>Whether the player goes on typing after Enter.</summary>
    public bool isChat;

    /// <summary>Called with the text when the player presses Enter.</summary>
    public Callback? submit;

    private string text = "";

    /// <summary>What an input method shows at the caret until the player has chosen the words for it. Until then the caret stays there.</summary>
    private string unfinished = "";

    /// <summary>The caret's place in the text, and the other end of what is chosen. They are the same while nothing is.</summary>
    private int at, other;

    /// <summary>Where the part of the text begins that shows.</summary>
    private int firstShown;

    /// <summary>The key that edits the text again and again while it is held.</summary>
    private Key held;

    private double repeatAt;

    /// <summary>Whether the player knows that this field leaves some letters out.</summary>
    private bool hasTold;

    /// <summary>Raised when letters were left out because no font has them, once each time the player turns to a field.</summary>
    public static event Action? LeftOut;

    /// <summary>The field that takes what is typed.</summary>
    public static TextField? Focused { get; private set; }

    /// <summary>The text with a bar for the caret, for fields without one of their own.</summary>
    internal string TextWithCaret => text.Insert(at, "|");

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
            // Whoever corrects the text while the player types in the middle of it leaves the caret there.
            var after = text.Length - at;
            text = maxLetters > 0 ? FirstLetters(value, maxLetters) : value;
            MoveTo(IsFocused ? Math.Max(0, text.Length - after) : 0);
        }
    }

    public override void Awake() => Show();

    public override void OnDisable() => LoseFocus();

    [Callable]
    public void OnPress(bool pressed)
    {
        if (!pressed)
            return;
        TakeFocus();
        if (isNumber)
            ChooseAll();
        else if (unfinished.Length == 0)
            MoveTo(PlaceUnderPointer());
    }

    [Callable]
    public void OnDrag(Vector2 way)
    {
        if (IsFocused && !isNumber && unfinished.Length == 0)
            MoveTo(PlaceUnderPointer(), chooses: true);
    }

    public void Enter()
    {
        TakeFocus();
        MoveTo(text.Length);
    }

    /// <summary>Lets what is typed next take the place of the whole text.</summary>
    public void ChooseAll()
    {
        other = 0;
        MoveTo(text.Length, chooses: true);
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
            caret.Active = at != other || Clock.UnscaledTime % 1.0 < 0.6;
        if (Keys.IsDown(held) && Clock.UnscaledTime >= repeatAt)
        {
            repeatAt = Clock.UnscaledTime + NextRepeat;
            Edit(held);
        }
    }

    internal void Type(InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Text:
                unfinished = "";
                Take(input.Text);
                break;
            case InputKind.UnfinishedText:
                (unfinished, held) = (input.Text, Key.None);
                Show();
                break;
            case InputKind.KeepUnfinishedText:
                KeepUnfinished();
                break;
            // Until the words are chosen, all keys belong to the input method.
            case InputKind.KeyDown when unfinished.Length == 0:
                Press(input.Key);
                break;
        }
    }

    private static string FirstLetters(string text, int count)
    {
        var letters = StringInfo.ParseCombiningCharacters(text);
        return letters.Length > count ? text[..letters[count]] : text;
    }

    /// <summary>
    /// Joins letters and their accents, as fonts have them. Broken letters, which can't be joined, are replaced. Nor can the sign by which some PDF viewers
    /// mark a word that was divided between two lines: it is left out.
    /// </summary>
    private static string Composed(string text) => string.Concat(text.EnumerateRunes()).Replace("\uFFFE", "").Normalize();

    /// <summary>Japanese input methods and Persian keyboards have digits of their own, in which the game couldn't read a price.</summary>
    private static string WithPlainDigits(string text) =>
        string.Concat(text.Select(static letter => char.IsDigit(letter) ? (char)('0' + CharUnicodeInfo.GetDecimalDigitValue(letter)) : letter));

    private void Press(Key key)
    {
        // Together with Alt, Control writes letters such as "ą" on Windows.
        var isShortcut = Keys.IsDown(Key.Control) && !Keys.IsDown(Key.Alt);
        switch (key)
        {
            case Key.A when isShortcut:
                ChooseAll();
                break;
            case Key.C or Key.X when isShortcut:
                Copy(cuts: key == Key.X);
                break;
            case Key.V when isShortcut:
                Take(Clipboard.Paste().ReplaceLineEndings(" ").Replace('\t', ' '));
                break;
            case Key.Enter:
                if (!isChat)
                    Leave();
                submit?.Invoke(text);
                OnSubmitted?.Invoke(text);
                break;
            case Key.Escape:
                Leave();
                break;
            case Key.Tab:
                GoOn(Keys.IsDown(Key.Shift) ? -1 : 1);
                break;
            default:
                (held, repeatAt) = (key, Clock.UnscaledTime + FirstRepeat);
                Edit(key);
                break;
        }
    }

    private void Copy(bool cuts)
    {
        var (start, end) = (Math.Min(at, other), Math.Max(at, other));
        if (start == end || isPassword)
            return;
        Clipboard.Write?.Invoke(text[start..end]);
        if (cuts)
            Insert("");
    }

    private void Edit(Key key)
    {
        var chooses = Keys.IsDown(Key.Shift);
        switch (key)
        {
            case Key.Backspace or Key.Delete:
                if (at == other)
                    other = Beside(key == Key.Delete ? 1 : -1);
                Insert("");
                break;
            case Key.Left or Key.Right when at != other && !chooses:
                MoveTo(key == Key.Left ? Math.Min(at, other) : Math.Max(at, other));
                break;
            case Key.Left or Key.Right:
                MoveTo(Beside(key == Key.Right ? 1 : -1), chooses);
                break;
            case Key.Home:
                MoveTo(0, chooses);
                break;
            case Key.End:
                MoveTo(text.Length, chooses);
                break;
        }
    }

    /// <summary>Turns to the next field of the same form, or to the one before.</summary>
    private void GoOn(int step)
    {
        // The line of the developers' console has no object, and thus no form.
        var form = Owner?.Parent?.GetAllInChildren<TextField>().FindAll(field => field.Owner.Parent == Owner.Parent) ?? [];
        if (form.ElementAtOrDefault(form.IndexOf(this) + step) is not { } next)
            return;
        next.Enter();
        next.ChooseAll();
    }

    private void TakeFocus()
    {
        if (IsFocused)
            return;
        Focused?.Leave();
        (Focused, hasTold) = (this, false);
    }

    private void LoseFocus()
    {
        if (!IsFocused)
            return;
        KeepUnfinished();
        (Focused, held) = (null, Key.None);
        MoveTo(0);
    }

    /// <summary>The player sees these words like all others, and may click "Send" at once or look at another window.</summary>
    private void KeepUnfinished()
    {
        if (unfinished.Length > 0)
            Type(new InputEvent(InputKind.Text, Text: unfinished));
    }

    /// <summary>Takes what is typed or pasted, but no letters that everybody would see as empty boxes. Nobody sees those of a password.</summary>
    private void Take(string typed)
    {
        if (!isPassword)
        {
            var letters = WithPlainDigits(Composed(typed)).EnumerateRunes().ToLookup(GlyphCache.CanShow);
            typed = string.Concat(letters[true]);
            // Nobody misses invisible signs, such as those for the direction of writing.
            if (!hasTold && letters[false].Any(static letter => Rune.GetUnicodeCategory(letter) != UnicodeCategory.Format))
            {
                hasTold = true;
                LeftOut?.Invoke();
            }
        }
        if (typed.Length > 0)
            Insert(typed);
    }

    /// <summary>Puts letters in the place of what is chosen, as many as there is room for.</summary>
    private void Insert(string typed)
    {
        var (before, after) = (text[..Math.Min(at, other)] + typed, text[Math.Max(at, other)..]);
        // Some keyboards type an accent after its letter.
        if (!isPassword)
            before = Composed(before);
        if (maxLetters > 0)
            before = FirstLetters(before, Math.Max(0, maxLetters - new StringInfo(after).LengthInTextElements));
        text = before + after;
        MoveTo(before.Length);
    }

    /// <param name="place">The caret's new place.</param>
    /// <param name="chooses">Whether the text on the way there is chosen.</param>
    private void MoveTo(int place, bool chooses = false)
    {
        at = place;
        if (!chooses)
            other = place;
        Show();
    }

    /// <summary>The place one letter further. A letter may consist of several characters.</summary>
    private int Beside(int step)
    {
        var places = Places();
        return places[Math.Clamp(Array.FindLastIndex(places, place => place <= at) + step, 0, places.Length - 1)];
    }

    private int[] Places() => [.. StringInfo.ParseCombiningCharacters(text), text.Length];

    private int PlaceUnderPointer()
    {
        if (label == null || Pointer.PlaceIn(Owner) is not { } pointer)
            return text.Length;
        var way = pointer.X - label.Owner.LocalPosition.X;
        return Places().Where(place => Printed(place) >= firstShown).MinBy(place => MathF.Abs(WayTo(label, Printed(place)) - way));
    }

    /// <summary>Where a place of the text is in what the label shows.</summary>
    private int Printed(int place) => isPassword ? new StringInfo(text[..place]).LengthInTextElements : place;

    /// <summary>How far a place of the printed text is from the label's beginning.</summary>
    private float WayTo(Label label, int place) => label.WidthOf(Math.Clamp(place - firstShown, 0, label.Text.Length));

    private void Print(Label label, string printed, int caretAt)
    {
        label.Text = printed;
        var (fit, room) = (label.Fit, label.width / LeastFit);
        if (fit >= LeastFit)
        {
            firstShown = 0;
            return;
        }
        // A letter may consist of several characters. It shows as a whole or not at all.
        int[] letters = [.. StringInfo.ParseCombiningCharacters(printed), printed.Length];
        var first = Array.FindLastIndex(letters, letter => letter <= Math.Min(firstShown, caretAt));
        while (!Fits(letters[first], caretAt))
            first++;
        while (first > 0 && Fits(letters[first - 1], printed.Length))
            first--;
        firstShown = letters[first];
        label.Text = printed[firstShown..letters.Last(letter => Fits(firstShown, letter))];

        bool Fits(int from, int to) => label.WidthOf(to) - label.WidthOf(from) <= room * fit;
    }

    private void Show()
    {
        var printed = (isPassword ? new string('•', Printed(text.Length)) : text).Insert(Printed(at), unfinished);
        if (label != null)
            Print(label, printed, Printed(at) + unfinished.Length);
        if (hint != null)
            hint.Owner.Active = text.Length == 0 && !IsFocused;
        if (caret == null)
            return;
        caret.Active = IsFocused;
        if (label == null)
            return;
        // The caret also marks what is chosen: it covers that part of the text.
        var (here, there) = (WayTo(label, Printed(at) + unfinished.Length), WayTo(label, Printed(other)));
        var chosen = at == other ? 0f : MathF.Abs(here - there);
        caret.LocalScale = caret.LocalScale with { X = MathF.Max(CaretWidth, chosen) };
        caret.LocalPosition = caret.LocalPosition with { X = label.Owner.LocalPosition.X + (chosen > 0f ? (here + there) / 2f : here + 1f) };
        if (caret.Get<ColorBox>() is { } box)
            box.color = box.color.WithAlpha(chosen > 0f ? 0.3f : 1f);
    }
}
