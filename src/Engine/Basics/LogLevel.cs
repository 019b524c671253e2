namespace Shopvane.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}
