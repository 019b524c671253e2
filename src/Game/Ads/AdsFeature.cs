namespace Shopvane;

public sealed class AdsFeature : Feature
{
    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("ads on|off", "advertising, which is off by itself, until the game ends", static words => AdManager.Wanted = words[0] == "on"),
        new("statistics", "what the game has counted last", static _ => DeveloperCommands.Say(string.Join('\n', StatManager.Heard))),
    ];

    public override void AddManagers(SceneObject managers)
    {
        managers.Add<AdManager>();
        managers.Add<CrossPromoManager>();
        managers.Add<PromotionManager>();
        managers.Add<CurrencyTransactionsBlobManager>();
    }

    public override void AddFunctions() => CrossPromoManager.AddFunction();
}
