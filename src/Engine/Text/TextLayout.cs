using System.Globalization;
using System.Numerics;
using System.Text;

namespace Shopvane.Engine;

/// <summary>
/// Where every letter of a text stands. All measures are parts of the text size, so that one layout serves every size.
/// "[FF6699]" starts a colour and "[-]" ends it.
/// </summary>
public sealed class TextLayout
{
    private readonly List<PlacedLetter> letters = [];

    public IReadOnlyList<PlacedLetter> Letters => letters;

    /// <summary>Where and how large it was drawn last, in pixels.</summary>
    internal Vector3 LastPlace = new(float.NaN);

    /// <summary>Width of the longest line and height of all.</summary>
    public Vector2 Size { get; private set; }

    public int LineCount { get; private set; }

    /// <summary>A line limit or a word too long for the width left something out.</summary>
    public bool IsCut { get; private set; }

    /// <summary>A line ends within a word, or in Chinese within a clause.</summary>
    public bool SplitsWords { get; private set; }

    /// <param name="font">The font to begin with.</param>
    /// <param name="text">Lines may be broken by line feeds.</param>
    /// <param name="width">Lines longer than this are wrapped; 0 wraps nothing.</param>
    /// <param name="maxLines">0 sets no limit.</param>
    /// <param name="align">Where shorter lines stand beside the longest one.</param>
    /// <param name="marks">Read colour marks; off for what players wrote.</param>
    public void Set(Font font, string text, float width, int maxLines, TextAlign align, bool marks = true)
    {
        letters.Clear();
        IsCut = SplitsWords = false;
        LineCount = 0;
        var lines = new List<(int First, float Width)>();
        var colours = new Stack<Color>();
        float x = 0f, widest = 0f;
        int lineStart = 0, wordStart = 0;
        lines.Add((0, 0f));
        for (var i = 0; i < text.Length; i++)
        {
            if (marks && text[i] == '[' && ReadMark(text, ref i, colours))
                continue;
            if (text[i] == '\r')
                continue;
            if (text[i] == '\n')
            {
                if (!NewLine(letters.Count, x))
                    break;
                (lineStart, wordStart, x) = (letters.Count, letters.Count, 0f);
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var used);
            i += used - 1;
            var letter = rune.Value;
            var from = font.For(letter);
            var advance = from.Advance(letter);
            if (width > 0f && x + advance > width + 1e-3f && letter != ' ' && letters.Count > lineStart)
            {
                var at = BreakBefore(letter, lineStart, wordStart);
                SplitsWords |= !EndsWord(at - 1);
                var back = at < letters.Count ? letters[at].X : x;
                if (!NewLine(at, TrimmedWidth(lineStart, at, back)))
                {
                    letters.RemoveRange(at, letters.Count - at);
                    break;
                }
                for (var k = at; k < letters.Count; k++)
                    letters[k] = letters[k] with { X = letters[k].X - back };
                x -= back;
                (lineStart, wordStart) = (at, at);
            }
            letters.Add(new PlacedLetter(from, letter, x, 0f, colours.Count > 0 ? colours.Peek() : null));
            x += advance;
            if (letter == ' ' || BreaksAnywhere(letter))
                wordStart = letters.Count;
        }
        if (!IsCut)
            lines[^1] = (lines[^1].First, x);
        LineCount = lines.Count;
        foreach (var line in lines)
            widest = MathF.Max(widest, line.Width);
        Size = new Vector2(widest, lines.Count * font.LineHeight);
        Arrange(font, lines, align, widest);

        bool NewLine(int first, float lineWidth)
        {
            lines[^1] = (lines[^1].First, lineWidth);
            if (maxLines > 0 && lines.Count == maxLines)
            {
                IsCut = true;
                return false;
            }
            lines.Add((first, 0f));
            return true;
        }
    }

    /// <summary>The first letter of the new line when this one no longer fits.</summary>
    private int BreakBefore(int letter, int lineStart, int wordStart)
    {
        // A word goes to the next line whole, unless it fills a line by itself.
        if (wordStart > lineStart && wordStart < letters.Count && (!BreaksAnywhere(letter) || IsClosing(letter)))
            return wordStart;
        var end = letters.Count;
        // A full stop never begins a line: the letter before it goes along.
        if (IsClosing(letter))
            return end - 1 > lineStart ? end - 1 : end;
        // The first letter after a comma goes along with the others.
        return end - 2 > lineStart && EndsWord(end - 2) ? end - 1 : end;
    }

    private bool EndsWord(int index) => letters[index].Letter == ' ' || IsClosing(letters[index].Letter);

    private float TrimmedWidth(int first, int end, float width)
    {
        for (var i = end - 1; i >= first && letters[i].Letter == ' '; i--)
            width = letters[i].X;
        return width;
    }

    private void Arrange(Font font, List<(int First, float Width)> lines, TextAlign align, float width)
    {
        var leading = (font.LineHeight - font.Ascent - font.Descent) / 2f;
        for (var l = 0; l < lines.Count; l++)
        {
            var room = width - lines[l].Width;
            var shift = align switch { TextAlign.Left => 0f, TextAlign.Center => room / 2f, _ => room };
            var y = -l * font.LineHeight - leading - font.Ascent;
            var end = l + 1 < lines.Count ? lines[l + 1].First : letters.Count;
            for (var i = lines[l].First; i < end; i++)
                letters[i] = letters[i] with { X = letters[i].X + shift, Y = y };
        }
    }

    /// <summary>Chinese and its neighbours know no words that must stay together.</summary>
    private static bool BreaksAnywhere(int letter) => letter >= 0x2E80;

    private static bool IsClosing(int letter) => "，。！？；：、）】》”’…".Contains((char)letter);

    private static bool ReadMark(string text, ref int i, Stack<Color> colours)
    {
        if (string.CompareOrdinal(text, i, "[-]", 0, 3) == 0)
        {
            colours.TryPop(out _);
            i += 2;
            return true;
        }
        if (i + 7 >= text.Length || text[i + 7] != ']'
            || !uint.TryParse(text.AsSpan(i + 1, 6), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out _))
            return false;
        colours.Push(Color.Parse(text.Substring(i + 1, 6)));
        i += 7;
        return true;
    }
}
