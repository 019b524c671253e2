namespace Shopvane.Engine;

/// <summary>One log for the whole program, callable from any thread. Lines go to every sink.</summary>
public static class Log
{
    private static readonly Lock Gate = new();
    private static readonly List<Action<LogLevel, string>> Sinks = [];

    public static void AddSink(Action<LogLevel, string> sink)
    {
        lock (Gate)
            Sinks.Add(sink);
    }

    public static void RemoveSink(Action<LogLevel, string> sink)
    {
        lock (Gate)
            Sinks.Remove(sink);
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception error, string where) => Write(LogLevel.Error, $"{where}: {error}");

    private static void Write(LogLevel level, string text)
    {
        lock (Gate)
        {
            foreach (var sink in Sinks)
                sink(level, text);
        }
    }
}
