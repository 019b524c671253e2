using System.Globalization;
using Shopvane.Engine;
using Shopvane.Engine.Desktop;
using Shopvane.LocalServices;

namespace Shopvane.Desktop;

/// <summary>
/// Plays without a player: "--journey FILE [--shots FOLDER]" walks the steps of a journey in a shop of its own, and
/// "--shot FILE SECONDS" saves what the window shows after so many seconds. Both go with "--debug".
/// </summary>
internal sealed class ScriptedPlay
{
    private readonly Action<GameDriver, DesktopHost> steps;

    private ScriptedPlay(Action<GameDriver, DesktopHost> steps) => this.steps = steps;

    public static ScriptedPlay? Read(string[] args)
    {
        if (args is ["--shot", var file, var seconds])
            return new ScriptedPlay((game, host) =>
            {
                game.Run(float.Parse(seconds, CultureInfo.InvariantCulture));
                host.SavePicture(file);
            });
        if (args is not ["--journey", var journey, .. var more])
            return null;
        var folder = Directory.CreateDirectory(more is ["--shots", var named] ? named : ".").FullName;
        return new ScriptedPlay((game, host) => new Journey(journey, name => host.SavePicture(Path.Combine(folder, name + ".png")), JourneySteps.For(game)).Play(game));
    }

    public int Play(DesktopHost host, bool isDebug)
    {
        using var player = new PlayerFolder();
        try
        {
            using var game = new GameDriver(
                () =>
                {
                    Launch.Begin(isDebug);
                    host.Connect();
                },
                () =>
                {
                    if (!host.Step())
                        throw new JourneyException("The window was closed");
                },
                host.Resize);
            steps(game, host);
            return 0;
        }
        catch (JourneyException e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
