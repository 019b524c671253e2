using System.Globalization;
using Shopvane.Engine;
using Shopvane.Engine.Desktop;
using Shopvane.LocalServices;

namespace Shopvane.Desktop;

/// <summary>
/// Plays without a player, with a saved game of its own: "--journey FILE [--shots FOLDER] [--live]" plays the steps of a journey, and "--shot FILE
/// SECONDS" saves what the window shows after this many seconds. Time runs as fast as the computer can, and the window only draws the pictures that
/// are saved. With "--live", or when the journey asks for it, it shows every frame as a player sees it. Both work with "--debug".
/// </summary>
internal sealed class ScriptedPlay
{
    private readonly bool isLive;
    private readonly Action<GameDriver, DesktopHost> steps;
    private readonly string? journey;

    private ScriptedPlay(bool isLive, Action<GameDriver, DesktopHost> steps, string? journey = null) =>
        (this.isLive, this.steps, this.journey) = (isLive, steps, journey);

    public static ScriptedPlay? Read(string[] args)
    {
        if (args is ["--shot", var file, var number] && float.TryParse(number, CultureInfo.InvariantCulture, out var seconds))
            return new ScriptedPlay(isLive: false, (game, host) =>
            {
                game.Run(seconds);
                host.SavePicture(file);
            });
        if (args is not ["--journey", var journey, .. var more])
            return null;
        var folder = Directory.CreateDirectory(more is ["--shots", var named, ..] ? named : ".").FullName;
        return new ScriptedPlay(
            more.Contains("--live") || Journey.IsInRealTime(journey),
            (game, host) => new Journey(journey, name => host.SavePicture(Path.Combine(folder, name + ".png")), JourneySteps.For(game)).Play(game),
            journey);
    }

    public int Play(DesktopOptions options, bool isDebug)
    {
        using var host = new DesktopHost(options);
        using var player = new PlayerFolder();
        var launch = journey is null ? () => Launch.BeginKnown(isDebug) : Launch.For(journey, isDebug);
        try
        {
            using var game = new GameDriver(Begin, isLive ? Step : null, host.Resize);
            steps(game, host);
            return 0;
        }
        catch (JourneyException e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }

        void Begin()
        {
            launch();
            host.Connect();
            if (GameCenter.Sdk is LocalPublisher publisher)
                publisher.TakePicture = host.SavePicture;
            // Nobody is there to choose a file, so a picture of the game itself is used.
            HeadPhotos.Source = new DesktopPhotos(chosen =>
            {
                var picture = Path.Combine(Paths.Data, "picture.png");
                host.SavePicture(picture);
                chosen(picture);
            });
            // A sound device can't keep up when time runs this fast.
            if (!isLive)
                Sound.Device = null;
        }

        void Step()
        {
            if (!host.Step())
                throw new JourneyException("The window was closed");
        }
    }
}
