namespace Shopvane;

/// <summary>Who lives in a house, and who could.</summary>
public class HeroHouseDialog : Component
{
    public Grid heroGrid;
    public Label titleLabel;

    public void Setup(ProtoHeroHouse protoHouse)
    {
        titleLabel.Text = protoHouse.GetItemTitle();
        heroGrid.Fill<HeroHouseCard, ProtoHero>(Listed(protoHouse.heroType), static (card, hero) => card.Setup(hero));
    }

    /// <summary>Heroes of one kind: first those who are there, then those who can come.</summary>
    private static IEnumerable<ProtoHero> Listed(HeroType type)
    {
        var revealed = WQProtoDatabase.GetProtoLevelForLevel(WQLevelManager.CurLevel)?.marketItemLevelReveal ?? 0;
        return WQProtoDatabase.All<ProtoHero>()
            .Where(hero => hero.heroType == type && (IsHere(hero) || hero.visibleExpression.EvaluateOrDefault(hero.levelUnlock <= revealed)))
            .OrderBy(static hero => IsHere(hero) ? 0 : WQLevelManager.CurLevel >= HeroManager.Instance!.GetLevelUnlock(hero.id) && hero.showInMarket ? 1 : 2);
    }

    private static bool IsHere(ProtoHero hero) => HeroManager.Instance?.GetHero(hero.id) != null;
}
