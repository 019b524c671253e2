using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Lets a developer play with services that are late, confused or gone.</summary>
public sealed class ServicesFeature : Feature
{
    private const string Everything = "all";

    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("ads-asked", "what the advertising engine was asked", static _ => Log.Info(string.Join('\n', LocalAdEngine.Heard))),
        new("abroad on|off", "the edition whose publisher is another one, until the game ends", static words => GameCenter.Instance!.ChooseEdition(words[0] == "on")),
        new("service PATH KIND", "how a service answers: right, late, twice, wrong or never; PATH as in \"calls\" or \"guilds/\", or all", static words => Change(words[0], words[1])),
    ];

    private static void Change(string path, string kind)
    {
        if (!Enum.TryParse<AnswerKind>(kind, true, out var answers) || path != Everything && !StandIns.Web.Services.Contains(path))
            throw new FormatException($"There is {string.Join(", ", StandIns.Web.Services)}");
        foreach (var service in path == Everything ? StandIns.Web.Services : [path])
            StandIns.Web.Answers[service] = answers;
    }
}
