using System.Globalization;
using System.Numerics;
using System.Text;

namespace Shopvane.Engine;

/// <summary>
/// The place of every letter in a text. All measures are in units of the text size, so that one
/// layout serves every size. "[FF6699]" starts a colour and "[-]" ends it.
/// </summary>
public sealed class TextLayout
{
    private readonly List<PlacedLetter> letters = [];
    private readonly List<(int First, float Width)> lines = [];

    /// <summary>Where and how large it was drawn last, in pixels.</summary>
    internal Vector3 LastPlace = new(float.NaN);

    public IReadOnlyList<PlacedLetter> Letters => letters;

    internal TextPrint Print { get; } = new();

    /// <summary>Width of the longest line and height of all.</summary>
    public Vector2 Size { get; private set; }

    public int LineCount => lines.Count;

    /// <summary>Whether the line limit left something out.</summary>
    public bool IsShortened { get; private set; }

    /// <summary>Whether a line ends within a word, or in Chinese within a clause.</summary>
    public bool BreaksClauses { get; private set; }

    /// <summary>Whether a line ends within a word of letters, so that the text should have been smaller.</summary>
    public bool BreaksWords { get; private set; }

    /// <summary>Whether the text so far ends with the word "I" and a space.</summary>
    private bool EndsWithI => letters is [.., { Letter: ' ' }, { Letter: 'I' }, { Letter: ' ' }];

    /// <param name="font">The font to begin with.</param>
    /// <param name="text">Lines may be broken by line feeds.</param>
    /// <param name="width">Lines longer than this are wrapped; 0 wraps nothing.</param>
    /// <param name="maxLines">0 sets no limit.</param>
    /// <param name="align">Where shorter lines stand beside the longest one.</param>
    /// <param name="marks">Read colour marks; off for what players wrote.</param>
    /// <param name="keepsClauses">Chinese lines end after a comma or a full stop, where one is in the line, and no English line ends with a lone "I".</param>
    public void Set(Font font, string text, float width, int maxLines, TextAlign align, bool marks = true, bool keepsClauses = false)
    {
        letters.Clear();
        lines.Clear();
        Print.Forget();
        lines.Add((0, 0f));
        IsShortened = BreaksClauses = BreaksWords = false;
        var colours = new Stack<Color>();
        var x = 0f;
        var wordStart = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (marks && text[i] == '[' && ReadMark(text, ref i, colours))
                continue;
            if (text[i] == '\r')
                continue;
            if (text[i] == '\n')
            {
                if (!EndLine(x, letters.Count, maxLines))
                    break;
                (wordStart, x) = (letters.Count, 0f);
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var used);
            i += used - 1;
            var letter = rune.Value;
            var from = font.For(letter);
            var advance = from.Advance(letter);
            if (width > 0f && x + advance > width + 1e-3f && letter != ' ' && letters.Count > lines[^1].First)
            {
                wordStart = BreakBefore(letter, wordStart, keepsClauses);
                BreaksWords |= BreaksWordBetween(letters[wordStart - 1].Letter, wordStart < letters.Count ? letters[wordStart].Letter : letter);
                if (!Wrap(wordStart, ref x, maxLines))
                {
                    AddDots(font, width);
                    break;
                }
            }
            letters.Add(new PlacedLetter(from, letter, x, 0f, colours.Count > 0 ? colours.Peek() : null));
            x += advance;
            if (letter == ' ' && !(keepsClauses && EndsWithI) || BreaksAnywhere(letter) && (keepsClauses ? EndsClause(letter) : !IsOpening(letter)))
                wordStart = letters.Count;
        }
        if (!IsShortened)
            lines[^1] = (lines[^1].First, x);
        Size = new Vector2(lines.Max(static line => line.Width), lines.Count * font.LineHeight);
        Arrange(font, align);
    }

    /// <summary>Ends the last line and begins another; false when there may be no more.</summary>
    private bool EndLine(float width, int next, int maxLines)
    {
        lines[^1] = (lines[^1].First, width);
        IsShortened = maxLines > 0 && lines.Count == maxLines;
        if (!IsShortened)
            lines.Add((next, 0f));
        return !IsShortened;
    }

    /// <summary>Moves the letters from this one on to a new line. When there may be no more lines, leaves them out and returns false.</summary>
    private bool Wrap(int first, ref float x, int maxLines)
    {
        BreaksClauses |= !EndsWord(first - 1);
        var way = first < letters.Count ? letters[first].X : x;
        if (!EndLine(TrimmedWidth(first, way), first, maxLines))
        {
            letters.RemoveRange(first, letters.Count - first);
            return false;
        }
        for (var i = first; i < letters.Count; i++)
            letters[i] = letters[i] with { X = letters[i].X - way };
        x -= way;
        return true;
    }

    /// <summary>Ends the last line with an ellipsis, because text was left out.</summary>
    private void AddDots(Font font, float width)
    {
        var advance = font.For('…').Advance('…');
        var (first, end) = lines[^1];
        var colour = letters[^1].Color;
        while (letters.Count > first && (end + advance > width || letters[^1].Letter is ' ' or ',' or '.' || IsClosing(letters[^1].Letter)))
        {
            end = letters[^1].X;
            letters.RemoveAt(letters.Count - 1);
        }
        letters.Add(new PlacedLetter(font.For('…'), '…', end, 0f, colour));
        lines[^1] = (first, end + advance);
    }

    /// <summary>The first letter of the new line when this one no longer fits.</summary>
    private int BreakBefore(int letter, int wordStart, bool keepsClauses)
    {
        var (lineStart, end) = (lines[^1].First, letters.Count);
        // A quotation mark belongs to the full stop before it.
        while (wordStart < end && IsClosing(letters[wordStart].Letter))
            wordStart++;
        // A word goes to the next line whole, unless it fills a line by itself.
        if (wordStart > lineStart && wordStart < end && (keepsClauses || !BreaksAnywhere(letter) || IsClosing(letter)))
            return wordStart;
        // A single letter after a comma goes along with the others.
        var next = end - 2 > lineStart && EndsWord(end - 2) && !IsClosing(letter) && !IsClosing(letters[end - 1].Letter) ? end - 1 : end;
        // No line begins with a full stop, or ends with an opening quotation mark: the letters beside them go along.
        while (next > lineStart + 1 && (BeginsNoLine(next < end ? letters[next].Letter : letter) || IsOpening(letters[next - 1].Letter)))
            next--;
        return next;
    }

    private static bool BreaksWordBetween(int left, int right) => HoldsTogether(left) && HoldsTogether(right);

    private static bool HoldsTogether(int letter) => Rune.IsLetterOrDigit(new Rune(letter)) && !BreaksAnywhere(letter);

    /// <summary>Whether the letter that was just added ends a clause. "、" parts the words of a Chinese list; after kana, it is a Japanese comma.</summary>
    private bool EndsClause(int letter) => IsClosing(letter) && (letter != '、' || letters is [.., { Letter: >= 'ぁ' and <= 'ヿ' }, _]);

    private bool EndsWord(int index) => letters[index].Letter == ' ' || IsClosing(letters[index].Letter);

    /// <summary>The width of the last line up to a letter, without trailing spaces.</summary>
    private float TrimmedWidth(int end, float width)
    {
        for (var i = end - 1; i >= lines[^1].First && letters[i].Letter == ' '; i--)
            width = letters[i].X;
        return width;
    }

    private void Arrange(Font font, TextAlign align)
    {
        var leading = (font.LineHeight - font.Ascent - font.Descent) / 2f;
        for (var l = 0; l < lines.Count; l++)
        {
            var room = Size.X - lines[l].Width;
            var shift = align switch { TextAlign.Left => 0f, TextAlign.Center => room / 2f, _ => room };
            var y = -l * font.LineHeight - leading - font.Ascent;
            var end = l + 1 < lines.Count ? lines[l + 1].First : letters.Count;
            for (var i = lines[l].First; i < end; i++)
                letters[i] = letters[i] with { X = letters[i].X + shift + Lean(letters[i].Letter), Y = y };
        }
    }

    /// <summary>Chinese and most Japanese words may be cut. Those in katakana, and Korean ones, stay together.</summary>
    private static bool BreaksAnywhere(int letter) => letter is >= 0x2E80 and not (>= 'ァ' and <= 'ヿ' or >= '가' and <= '힣');

    /// <summary>The typeface puts these marks in the middle of their space, but they belong close to the letter before.</summary>
    private static float Lean(int letter) => letter is '，' or '；' or '：' ? -0.32f : 0f;

    private static bool IsOpening(int letter) => "（【《“‘「『".Contains((char)letter);

    private static bool IsClosing(int letter) => "，。！？；：、）】》”’…」』".Contains((char)letter);

    /// <summary>Also true for Japanese letters that are read together with the one before.</summary>
    private static bool BeginsNoLine(int letter) => IsClosing(letter) || "ー々ぁぃぅぇぉっゃゅょゎ".Contains((char)letter);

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
