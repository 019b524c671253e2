using System.Globalization;

namespace Shopvane.Engine;

/// <summary>Keeps the warnings and errors of a session in a file beside the saved game, for support. The files of the last few sessions stay.</summary>
public sealed class LogFile : IDisposable
{
    private const int Kept = 5;

    /// <summary>In characters. An error that repeats in every frame must not fill the disk.</summary>
    private const int Longest = 1 << 20;

    private readonly StreamWriter? writer;
    private int length;

    /// <summary>Lines are written in the background: the disk may be slow, and whoever logs something would wait for it, frames included.</summary>
    private Task writing = Task.CompletedTask;

    public LogFile()
    {
        try
        {
            Directory.CreateDirectory(Folder);
            foreach (var old in Directory.GetFiles(Folder, "*.txt").Order(StringComparer.Ordinal).SkipLast(Kept - 1))
                File.Delete(old);
            var name = Clock.UtcNow.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture) + ".txt";
            writer = new StreamWriter(Path.Combine(Folder, name), append: true) { AutoFlush = true };
            writer.WriteLine($"{DeviceInfo.Current.AppVersion}, {DeviceInfo.Current.OperatingSystem}");
            Log.AddSink(Write);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The game can be played without a log file.
            Log.Warning($"No log file can be written: {e.Message}");
        }
    }

    public static string Folder => Path.Combine(Paths.Data, "logs");

    public void Dispose()
    {
        Log.RemoveSink(Write);
        writing.Wait();
        try
        {
            writer?.Dispose();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The disk is full, which must not keep the game from closing.
        }
    }

    private void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Info || (length += text.Length) > Longest)
            return;
        var line = $"{Clock.UtcNow:HH:mm:ss} {level}: {text}";
        writing = writing.ContinueWith(_ => Write(line), TaskScheduler.Default);
    }

    private void Write(string line)
    {
        try
        {
            writer!.WriteLine(line);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The disk is full, or the player's right to a network drive has run out. Logging that would end up here again.
        }
    }
}
