using Shopvane;
using Shopvane.Engine;
using Shopvane.Engine.Desktop;

Log.AddSink(static (level, text) =>
{
    if (level != LogLevel.Info)
        Console.Error.WriteLine($"{level}: {text}");
});
TypeRegistry.Add(typeof(WQEngineNotifications).Assembly);
App.Begin();
Assets.Open(Assets.FindFolder());
try
{
    using var host = new DesktopHost(new DesktopOptions("Shopvane"));
    Scenes.Load("Bootstrap");
    host.Run(Picture(host, args));
    return 0;
}
catch (DesktopException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

// "--shot FILE SECONDS" saves what the window shows after so many seconds and ends.
static Func<bool>? Picture(DesktopHost host, string[] args)
{
    if (args is not ["--shot", var file, var seconds])
        return null;
    return () =>
    {
        if (Clock.UnscaledTime < double.Parse(seconds))
            return true;
        host.SavePicture(file);
        return false;
    };
}
