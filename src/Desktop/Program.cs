using Shopvane.Desktop;
using Shopvane.Engine;
using Shopvane.Engine.Desktop;
using Shopvane.LocalServices;

Log.AddSink(static (level, text) =>
{
    if (level != LogLevel.Info)
        Console.Error.WriteLine($"{level}: {text}");
});
try
{
    using var host = new DesktopHost(new DesktopOptions("Shopvane"));
    if (ScriptedPlay.Read(args) is { } script)
        return script.Play(host);
    Launch.Begin();
    host.Connect();
    host.Run();
    return 0;
}
catch (DesktopException e)
{
    return Refuse(e.Message);
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException)
{
    return Refuse("Shopvane cannot use its folder: " + e.Message);
}

int Refuse(string reason)
{
    Console.Error.WriteLine(reason);
    if (args.Length == 0)
        DesktopHost.ShowProblem("Shopvane", reason);
    return 1;
}
