using System.Globalization;
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// A way through the game as a small text file, one step a line: the steps of <see cref="GameDriver"/> by name. It fails at the
/// first step that does not work out, and after a step in which the game logged an error.
/// </summary>
public sealed class Journey
{
    /// <summary>Seconds to wait for something slow, such as the start or a customer's shopping.</summary>
    private const float LongWait = 120f;

    /// <summary>A line that makes the journey run in the window, frame by frame in real time.</summary>
    private const string RealTime = "real-time";

    /// <summary>A line from which somebody at the terminal plays on, step by step. Time stands still between the steps.</summary>
    private const string ByHand = "by-hand";

    private readonly string file;
    private readonly string[] lines;
    private readonly Action<string>? takePicture;
    private readonly IReadOnlyDictionary<string, Action<string>> ownSteps;

    /// <param name="file">The file with the steps.</param>
    /// <param name="takePicture">Saves what the window shows under a name; without it "shot" steps do nothing.</param>
    /// <param name="ownSteps">Further steps of this game, by the word that their lines begin with.</param>
    public Journey(string file, Action<string>? takePicture = null, IReadOnlyDictionary<string, Action<string>>? ownSteps = null)
    {
        this.file = file;
        this.takePicture = takePicture;
        this.ownSteps = ownSteps ?? new Dictionary<string, Action<string>>();
        lines = File.ReadAllLines(file);
    }

    /// <summary>The step that is being played.</summary>
    public string Present { get; private set; } = "";

    /// <summary>Whether a journey must run in the window in real time. All others need a window only for their pictures.</summary>
    public static bool IsInRealTime(string file) => Asks(file, RealTime);

    /// <summary>Whether a line of the journey consists of this word alone. Some of these must be known before the game begins.</summary>
    public static bool Asks(string file, string word) => File.ReadLines(file).Any(line => line.Trim() == word);

    /// <exception cref="JourneyException">A step failed. The message begins with file and line.</exception>
    public void Play(GameDriver game)
    {
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i].Trim();
            if (line.Length == 0 || line[0] == '#')
                continue;
            if (line == ByHand)
            {
                PlayByHand(game);
                continue;
            }
            try
            {
                Step(game, line);
            }
            catch (JourneyException e)
            {
                throw new JourneyException($"{file}({i + 1}): {e.Message}{string.Concat(game.TakeErrors().Select(static e => "\n  " + e))}");
            }
            if (game.TakeErrors() is { Count: > 0 } errors)
                throw new JourneyException($"{file}({i + 1}): the game logged\n  {string.Join("\n  ", errors)}");
        }
        if (ForgottenHandlers.Find() is { Count: > 0 } forgotten)
            throw new JourneyException($"{file}: {string.Join("\n  ", forgotten)}");
    }

    private void PlayByHand(GameDriver game)
    {
        while (Console.ReadLine()?.Trim() is { } line)
        {
            try
            {
                if (line.Length > 0)
                    Step(game, line);
                Console.WriteLine("done");
            }
            catch (Exception e) when (e is JourneyException or FormatException)
            {
                Console.WriteLine("FAILED: " + e.Message.ReplaceLineEndings(" "));
            }
            foreach (var error in game.TakeErrors())
                Console.WriteLine($"the game logged: {error}");
        }
    }

    private void Step(GameDriver game, string line)
    {
        Present = line;
        var space = line.IndexOf(' ');
        var (verb, rest) = space < 0 ? (line, "") : (line[..space], line[(space + 1)..].Trim());
        switch (verb)
        {
            case RealTime:
                break;
            case "run":
                game.Run(Number(rest));
                break;
            case "wait":
                game.WaitFor(rest, LongWait);
                break;
            case "gone":
                game.WaitFor(() => game.Find(rest) is null, $"{rest} is still there", LongWait);
                break;
            case "see":
                var (path, text) = Split(rest, " = ");
                game.WaitFor(() => game.Find(path)?.GetInChildren<Label>()?.Text == text, $"{path} does not show \"{text}\"");
                break;
            case "more":
                var (counter, least) = Split(rest, " than ");
                game.WaitFor(() => NumberIn(game.Text(counter)) > Number(least), $"{counter} shows no more than {least}", LongWait);
                break;
            case "tap":
                game.Tap(rest);
                break;
            case "tap-at":
                var at = Numbers(rest);
                game.TapAt(at.X, at.Y);
                break;
            case "drag-at":
                var (start, end) = Split(rest, " to ");
                game.DragAt(Numbers(start), Numbers(end));
                break;
            case "hold":
                var (held, seconds) = Split(rest, " for ");
                game.Hold(held, Number(seconds));
                break;
            case "drag" when rest.Contains(" by "):
                var (dragged, by) = Split(rest, " by ");
                game.Drag(dragged, Numbers(by));
                break;
            case "drag":
                var (what, to) = Split(rest, " to ");
                game.Drag(what, to);
                break;
            case "grab":
                game.Grab(rest);
                break;
            case "carry-to":
                game.CarryTo(rest);
                break;
            case "let-go":
                game.LetGo();
                break;
            case "wheel":
                var (over, turns) = Split(rest, " by ");
                game.Wheel(over, Number(turns));
                break;
            case "type":
                game.Type(rest);
                break;
            case "key":
                game.Strike(Enum.TryParse<Key>(rest, out var key) ? key : throw new JourneyException($"There is no key {rest}"));
                break;
            case "shot":
                takePicture?.Invoke(rest);
                break;
            case "size":
                var size = Numbers(rest);
                game.Resize((int)size.X, (int)size.Y);
                break;
            case "restart":
                game.SaveAndRestart(rest.Length > 0 ? Number(rest) : 0);
                break;
            case "skip":
                game.Skip(Number(rest));
                break;
            case var own when ownSteps.TryGetValue(own, out var step):
                step(rest);
                break;
            default:
                throw new JourneyException($"There is no step '{verb}'");
        }
    }

    private static (string Left, string Right) Split(string text, string mark)
    {
        var at = text.IndexOf(mark, StringComparison.Ordinal);
        return at < 0 ? throw new JourneyException($"'{mark.Trim()}' is missing") : (text[..at], text[(at + mark.Length)..]);
    }

    /// <summary>The first number of a counter such as "1,250" or "3/10".</summary>
    private static float NumberIn(string text) =>
        Number(string.Concat(text.TakeWhile(static c => c != '/').Where(static c => c != ',')));

    private static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new JourneyException($"'{text}' is no number");

    private static Vector2 Numbers(string text)
    {
        var (x, y) = Split(text, " ");
        return new Vector2(Number(x), Number(y));
    }
}
