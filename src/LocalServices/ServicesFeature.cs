using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Lets a developer play with services that are late, confused or gone.</summary>
public sealed class ServicesFeature : Feature
{
    private const string Everything = "all", Publisher = "publisher", Game = "game";

    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("ads-asked", "what the advertising engine was asked",
            static _ => Log.Info(string.Join('\n', LocalAdEngine.Heard))),
        new("abroad on|off", "the edition whose publisher is another one, until the game ends",
            static words => GameCenter.Instance!.ChooseEdition(words[0] == "on")),
        new("plays-elsewhere EMAIL", "an account goes on with the present game at another computer, so that who signs in with it here has two games",
            static words => StandIns.Network.PlayElsewhere(words[0], StandIns.Storage)),
        new("service PATH KIND", "how a service answers: right, late, twice, wrong or never; PATH as in \"calls\" or \"guilds/\", publisher, game or all",
            static words => Change(words[0], words[1])),
    ];

    private static void Change(string path, string kind)
    {
        // The console makes all words lower case.
        var services = StandIns.Web.Services.Where(service => path == Everything || service.Equals(path, StringComparison.OrdinalIgnoreCase)).ToList();
        if (!Enum.TryParse<AnswerKind>(kind, ignoreCase: true, out var answers) || services.Count == 0 && path is not (Publisher or Game))
            throw new FormatException($"There is {Publisher}, {Game}, {string.Join(", ", StandIns.Web.Services)}");
        if (path is Everything or Publisher && GameCenter.Sdk is LocalPublisher publisher)
            publisher.Answers = answers;
        if (path is Everything or Game)
            StandIns.Game.Server.Answers = answers;
        foreach (var service in services)
            StandIns.Web.Answers[service] = answers;
    }
}
