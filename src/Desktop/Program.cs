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
    Console.Error.WriteLine(e.Message);
    return 1;
}
