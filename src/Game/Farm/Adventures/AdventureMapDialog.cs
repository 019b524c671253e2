namespace Shopvane;

/// <summary>All places to explore on one map: where somebody is out, where finds wait, and what opens later.</summary>
public class AdventureMapDialog : Component
{
    /// <summary>The card that tells about a place that is still closed.</summary>
    public SceneObject card;
    public Label cardName, cardText, cardLevel;

    /// <summary>The button that leads to the land that opens the place.</summary>
    public SceneObject cardWay;

    private RuinBehavior? chosen;

    /// <summary>The player's prized animals, and the heroes at home who could go exploring.</summary>
    public Grid pens, home;

    /// <summary>How many places have finds that wait for the player.</summary>
    public static int Ready => WithFinds.Count();

    private static IEnumerable<RuinBehavior> WithFinds =>
        HeroManager.UnlockedAdventures.Where(static site => site is { IsExploring: true, SecondsRemainingForExploration: < 1 });

    public override void Start()
    {
        var heroes = HeroManager.Instance!;
        var prizedAnimals = WQProtoDatabase.All<ProtoRuin>()
            .Select(record => heroes.GetRuin(record.id).Alive())
            .OfType<RuinBehavior>()
            .Where(static site => site is { IsPrizedAnimal: true, IntroSeen: true });
        pens.Fill<AdventureMapPen, RuinBehavior>(prizedAnimals, static (card, pen) => card.Setup(pen));
        var whoCouldGo = heroes.Heros
            .Where(static hero => hero.Value.IsAvailable)
            .Select(static hero => hero.Key)
            .Order(Comparer<string>.Create(heroes.CompareHero));
        home.Fill<FarmSceneFarmHandCell, string>(whoCouldGo, static (card, hand) => card.Setup(hand));
        home.Owner.Parent!.Active = heroes.Heros.Values.Any(static hero => hero.IsAvailable);
    }

    /// <summary>Leads to the place whose finds bring the most experience.</summary>
    public static void GoToFinds() => QuestHelp.LeadTo(static () => WithFinds.MaxBy(static site => site.RewardXP)?.Owner);

    public void GoTo(RuinBehavior place)
    {
        WQUIManager.CloseDialog(Owner, immediately: true);
        QuestHelp.LeadTo(() => place.Alive()?.Owner);
    }

    [Callable]
    public void OnWay()
    {
        WQUIManager.CloseDialog(Owner, immediately: true);
        GameActionUtils.gotoLandExpansion([LandExpansionManager.GetId(chosen!.Owner.Position)]);
    }

    public void Choose(AdventureMapPin pin)
    {
        if (pin.Place is { IntroSeen: true } place)
        {
            GoTo(place);
            return;
        }
        card.Active = true;
        cardName.Text = pin.Record.GetItemTitle();
        cardText.Text = VLoc.T("Dialogs", pin.Record.id + "_locked_msg1") ?? "";
        chosen = pin.Place;
        cardWay.Active = chosen != null && WQLevelManager.CurLevel >= pin.LevelUnlock;
        cardLevel.Text = (WQLevelManager.CurLevel < pin.LevelUnlock
            ? VLoc.T2("Dialogs", pin.Record.id + "_locked_unlockLevel", "level", pin.LevelUnlock)
            : VLoc.T("Dialogs", "Adventures_UnderMist")) ?? "";
    }
}
