using QX.Vdk;
using Shopvane;
using Shopvane.Desktop;
using Shopvane.Engine;
using Shopvane.Engine.Desktop;
using Shopvane.LocalServices;

// .NET would only read this part of itself from the disk at the first warning. If the disk fails just then, the game would end.
var terminal = Console.Error;
Log.AddSink((level, text) =>
{
    if (level != LogLevel.Info)
        Tell($"{level}: {text}");
});
// On a Mac, .NET leaves out the script and adds the country where the player lives. By "zh_MY", most texts would be English.
if (OperatingSystem.IsMacOS() && PreferredLanguage.Read() is { } language)
    DeviceInfo.Current = DeviceInfo.Current with { Locale = language };
// A game that is still loading takes longer to answer a second start than a folder.
var (patience, patienceWithGame) = (TimeSpan.FromSeconds(1.5), TimeSpan.FromSeconds(10));
var isDebug = args.Contains("--debug");
args = Array.FindAll(args, static word => word != "--debug");
try
{
    var script = ScriptedPlay.Read(args);
    // A slip of the pen must not play on in the saved game.
    if (script is null && args.Any(IsOption))
        return Explain();
    using var icon = typeof(ScriptedPlay).Assembly.GetManifestResourceStream("icon.ico");
    var options = new DesktopOptions("Shopvane") { Background = Color.Parse("#7FD0F5"), Icon = icon };
    if (script is not null)
        return script.Play(options, isDebug);
    // The page of an invitation opens the game with its address.
    var link = args is [var address] && Uri.IsWellFormedUriString(address, UriKind.Absolute) ? address : null;
    var (isInUse, isShown) = (false, false);
    DesktopHost? early = null;
    LogFile? log = null;
    var claiming = Task.Run(Claim);
    var claimed = ((IAsyncResult)claiming).AsyncWaitHandle;
    // A second start of the game shows no window of its own, so only a slow folder gets one already.
    if (!claimed.WaitOne(patience) && !(isInUse && claimed.WaitOne(patienceWithGame)))
    {
        early = new DesktopHost(options);
        Launch.BeginWaiting();
        if (!early.RunUntil(claiming))
            return 0;
    }
    using var claim = claiming.GetAwaiter().GetResult();
    if (claim is null)
    {
        if (link is not null)
            LaunchLinks.HandOver(link);
        return isShown || link is not null ? 0 : throw new DesktopException(AlreadyOpen());
    }
    using var openLog = log;
    AppDomain.CurrentDomain.UnhandledException += (_, e) =>
    {
        Log.Error($"The program ends: {e.ExceptionObject}");
        log?.Dispose();
    };
    using var host = early ?? new DesktopHost(options);
    // In the background, as it reads and writes much in the player's folder, which may be slow.
    if (!host.Outwait(Task.Run(Begin)))
    {
        host.Dispose();
        // Unlike a return, this keeps the claim until the end: the next start must not use the folder while this one still writes there.
        Environment.Exit(0);
    }
    if (link is not null)
        Prefs.SetString(LaunchLinks.Received, link);
    QXLocalNotifications.Service = new DesktopReminders();
    HeadPhotos.Source = new DesktopPhotos(FileChooser.Open);
    if (GameCenter.Sdk is LocalPublisher publisher)
        publisher.TakePicture = host.SavePicture;
    host.Connect();
    host.Run();
    // Only then may the next start read the player's folder.
    ServiceMemory.Finish();
    return 0;

    void Begin()
    {
        Launch.Begin(isDebug);
        SavedPreferences.RestoreAhead();
    }

    // In the background, as a disk may have to wake up, or a network to come back.
    IDisposable? Claim()
    {
        var own = Paths.Claim(Paths.Data);
        isInUse = own is null;
        own ??= SecondStart.ShowRunningGame(out isShown);
        if (own is null)
            return null;
        log = new LogFile();
        Launch.ReadAhead();
        return own;
    }
}
catch (DesktopException e)
{
    return Refuse(e.Message);
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException)
{
    return Refuse("Shopvane cannot use its folder: " + e.Message);
}

// The game's texts aren't loaded at this point.
string AlreadyOpen()
{
    Prefs.Open(Path.Combine(Paths.Data, "settings.json"));
    return PlayerLanguage.ColumnOf(PlayerLanguage.Locale) == SystemLanguage.Chinese ? "风向小铺已经打开了。" : "Shopvane is already open.";
}

int Explain()
{
    Console.WriteLine($"""
        Shopvane {DeviceInfo.Current.AppVersion}
          --debug                                        adds the developers' console (F1)
          --journey FILE [--shots FOLDER] [--live]       plays the steps in a file, in a game of its own
          --shot FILE SECONDS                            saves a picture of a game of its own after this time
          ADDRESS                                        accepts an invitation
        """);
    return args is ["--help" or "--version"] ? 0 : 1;
}

int Refuse(string reason)
{
    Tell(reason);
    if (!args.Any(IsOption))
        DesktopHost.ShowProblem("Shopvane", reason);
    return 1;
}

void Tell(string line)
{
    try
    {
        terminal.WriteLine(line);
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        // There is no terminal or it has been closed, or this goes to a file on a full disk. The game can still be played, and saved once there is room.
    }
}

static bool IsOption(string word) => word.StartsWith('-');
