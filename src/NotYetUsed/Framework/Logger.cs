/*
 * Collects log lines in memory and appends them to text files in the "Log" folder. The static
 * methods fill in the message and pass it to Record, which drops it if its level is too low and
 * otherwise adds it to the buffer of that level. Init makes a lasting object whose LateUpdate
 * empties the buffers through Flush and Write; until then the lines just wait. Gate guards the
 * buffers and counters, but is not held while the disk is in use.
 */
using System.Globalization;
using System.Text;

namespace crack.log;

/// <summary>
/// A developer's log in files of its own, one series for each level. Any thread may write; the lines reach the disk once a frame.
/// </summary>
public class Logger : Component
{
    private const string ObjectName = "__Logger__";
    private const int LinesPerFile = 10000;

    // How many characters of a level are kept while its file can't be written.
    private const int MostKept = 1 << 20;

    private static readonly Lock Gate = new();
    /// <summary>
    /// Record picks an entry by the numeric value of the level, so the order here must match
    /// LOG_LEVEL.
    /// </summary>
    private static readonly PerRun<Lines[]> Levels = new(() => [new("LogInfo"), new("LogWarning"), new("LogError")]);
    /// <summary>
    /// Until logLevel is lowered, the files get errors only. LogWarning passes its text to the
    /// engine's log regardless.
    /// </summary>
    private static readonly PerRun<LOG_LEVEL> lowestLevel = new(() => LOG_LEVEL.ERROR);

    private static int lastId;
    private static int writingThread;

    /// <summary>Messages below this level are not recorded.</summary>
    public static LOG_LEVEL logLevel
    {
        get => lowestLevel.Value;
        set => lowestLevel.Value = value;
    }

    /// <summary>Starts to write the files, on the given thread only.</summary>
    public static void Init(int idMainTD)
    {
        if (SceneObject.FindActive(ObjectName) != null)
            return;
        // Set before the component is made, so that its first LateUpdate already compares with
        // this thread.
        writingThread = idMainTD;
        new SceneObject(ObjectName) { KeepAcrossLoads = true }.Add<Logger>();
    }

    public static void Log(string format, params object?[] values) => Record(LOG_LEVEL.INFO, "", Fill(format, values));

    public static void LogWarning(string format, params object?[] values)
    {
        var text = Fill(format, values);
        Record(LOG_LEVEL.WARNING, "", text);
        Shopvane.Engine.Log.Warning(text);
    }

    public static void LogError(object? caller, string format, params object?[] values)
    {
        var text = Fill(format, values);
        Record(LOG_LEVEL.ERROR, caller?.GetType().Name ?? "static class", text);
        Shopvane.Engine.Log.Error(text);
    }

    /// <summary>Records an exception and all that caused it.</summary>
    public static void DumpException(Exception ex)
    {
        Record(LOG_LEVEL.ERROR, "", "--------- Outer Exception Data Begin ---------");
        Record(LOG_LEVEL.ERROR, "", ex.ToString());
        for (var inner = ex.InnerException; inner != null; inner = inner.InnerException)
        {
            Record(LOG_LEVEL.ERROR, "", "--------- Inner Exception Data ---------");
            Record(LOG_LEVEL.ERROR, "", inner.ToString());
        }
        Record(LOG_LEVEL.ERROR, "", "--------- Outer Exception Data End---------");
    }

    public static void WriteExceptionInfo(Exception ex) => Record(LOG_LEVEL.ERROR, "",
        $"\nMessage: {ex.Message}\nException Type: {ex.GetType().FullName}\nSource: {ex.Source}\nStrackTrace: {ex.StackTrace}\nTargetSite: {ex.TargetSite}");

    public override void LateUpdate()
    {
        if (Environment.CurrentManagedThreadId != writingThread)
            return;
        foreach (var lines in Levels.Value)
            Flush(lines);
    }

    /// <summary>
    /// Without values the text skips string.Format, so braces in it do no harm.
    /// </summary>
    private static string Fill(string format, object?[] values) =>
        values.Length == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, values);

    private static void Record(LOG_LEVEL level, string source, string text)
    {
        lock (Gate)
        {
            if (logLevel > level)
                return;
            // One count for all levels: it starts at 1 and goes from int.MaxValue - 1 back to 0,
            // so it can't overflow.
            lastId = lastId == int.MaxValue - 1 ? 0 : lastId + 1;
            var lines = Levels.Value[(int)level];
            lines.Recorded++;
            var time = Clock.LocalNow.ToString("G", CultureInfo.InvariantCulture);
            lines.Waiting.AppendLine(CultureInfo.InvariantCulture, $"[{time}][{level}][{lastId}][{source}][][0]{text}");
        }
    }

    private static void Flush(Lines lines)
    {
        string text;
        int file;
        // Taking the text and clearing the buffer under one lock loses no line that another thread
        // adds meanwhile. The whole batch goes into one file, chosen by the count so far: with
        // 9,990 lines recorded and 20 more in this frame, 10,010 / 10,000 gives file 1 for all 20.
        lock (Gate)
        {
            if (lines.Waiting.Length == 0)
                return;
            (text, file) = (lines.Waiting.ToString(), lines.Recorded / LinesPerFile);
            lines.Waiting.Clear();
        }
        if (Write(lines.FileName + file, text) is not { } reason)
        {
            lines.IsFailing = false;
            return;
        }
        // Lines recorded during the attempt are already waiting, so the failed text goes in front
        // of them to keep the order. A batch of MostKept characters or more is dropped instead.
        lock (Gate)
        {
            // Reported only once, as each frame tries again.
            if (!lines.IsFailing)
                Shopvane.Engine.Log.Error(reason);
            lines.IsFailing = true;
            if (text.Length < MostKept)
                lines.Waiting.Insert(0, text);
        }
    }

    /// <summary>Returns the reason if it fails, or null.</summary>
    private static string? Write(string fileName, string text)
    {
        var folder = Path.Combine(Paths.Data, "Log");
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"Logger CreateFolder Exception: {e.Message}, Path : {folder}";
        }
        try
        {
            // Adds to the end of a file that exists, and creates one that doesn't, such as
            // "LogError0.txt".
            File.AppendAllText(Path.Combine(folder, fileName + ".txt"), text);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"Logger WriteFile Exception: {e.Message}";
        }
    }

    private sealed class Lines(string fileName)
    {
        public readonly string FileName = fileName;
        public readonly StringBuilder Waiting = new();
        public int Recorded;
        public bool IsFailing;
    }
}
