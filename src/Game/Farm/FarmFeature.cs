namespace Shopvane;

/// <summary>What the farm adds.</summary>
public sealed partial class FarmFeature : Feature
{
    /// <summary>So many ripe things are worth telling, even if they were ripe when the player left.</summary>
    private const int GoodHarvest = 6;

    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Places, 2, "SmallAnimals", "animal-farm", "ui_SmallAnimals")
        {
            Place = HudPlace.Farm, Level = 4, Spot = new(-490f, 179f), Dialog = nameof(ZaziZazu), Opens = ZaziZazuManager.Enter,
            Waiting = static () => ZaziZazuManager.Instance?.Hungry ?? 0,
        },
        new(HudGroup.Places, 10, "Adventures", "adventure-map", "Dialogs:Adventure_Map")
        {
            Place = HudPlace.Farm, Level = 4, AppearsAt = 13, Spot = new(330f, 130f), Drawing = "site-mine",
            Opens = static () => OnTheFarm.Go(static () => WQUIManager.Instance?.OpenCustomDialog<AdventureMapDialog>()),
            Waiting = static () => AdventureMapDialog.Ready,
        },
        new(HudGroup.Today, 7, "Finds", "adventure-map", "Dialogs:Adventure_Finds")
        {
            Place = HudPlace.Farm, Level = 8, Opens = AdventureMapDialog.GoToFinds,
            IsThere = static () => AdventureMapDialog.Ready > 0, Waiting = static () => AdventureMapDialog.Ready,
        },
        new(HudGroup.Today, 7, "Chest", "chest-wood-closed", "gift_chest")
        {
            Place = HudPlace.Farm, Level = 3, HasOwnPlace = true, Opens = DailyTreasureChest.GoThere,
            IsThere = static () => DailyTreasureChest.IsWaiting, Deeds = DailyTreasureChest.Deeds,
        },
        new(HudGroup.Places, 7, "Land", "land-deed", "Dialogs:Land_Expansion_Toaster_Expand")
        {
            Place = HudPlace.Farm, Level = 4, AppearsAt = 11, Spot = new(-55f, 150f),
            IsThere = static () => LandExpansionManager.Instance.Alive()?.NextPlot is not null,
            Opens = static () => OnTheFarm.Go(GameActionUtils.GoToNextPlot),
        },
        new FarmPlace(11, "Tree", "money-tree", "ui_MoneyTree", "MoneyTree")
        {
            Place = HudPlace.Farm, Level = MoneyTreeScript.UnLockLevel, AppearsAt = 14, Spot = new(-184f, 256f),
        },
        new(HudGroup.Places, 9, "Snake", "snake", "ui_Snake")
        {
            Place = HudPlace.Farm, Level = 6, AppearsAt = 12, Opens = static () => WQUIManager.Instance?.OpenSnakeUI(),
        },
    ];

    public override IEnumerable<AwayNews> WhileAway
    {
        get
        {
            // Told in place of the harvest, which nobody overlooks on the farm. It stays news, as a builder may wait there for the player, too.
            if (MultiStageConstructionSite.Finished?.Get<WQDataScript>()?.Data is ProtoMarketItem { icon: { } icon, id: var built })
                yield return new("Farm", icon, GameText.Of("VAwayBuilt"), $"Item:{built}_name", GoToFinished) { StaysNews = true };
            else if (FarmHarvest.Ready.Count() is > 0 and var ripe)
                yield return new("Farm", "barn", LocaleFormatter.formatNumber(ripe), "VAwayFarm", FarmHarvest.GoThere) { StaysNews = ripe >= GoodHarvest };
            if (AdventureMapDialog.Ready is > 0 and var trips)
                yield return new("Adventures", "adventure-map", LocaleFormatter.formatNumber(trips), "VAwayTrips", AdventureMapDialog.GoToFinds);

            static void GoToFinished() => QuestHelp.LeadTo(static () => MultiStageConstructionSite.Finished);
        }
    }

    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("hour 21", "of the farm's day", static words => SceneObject.FindFirst<DayNightCycle>()!.Hour = DeveloperCommands.Number(words[0])),
        new("hand Milo_01", "moves in", static words => HeroManager.Instance!.SpawnAndIntroduceLocalHero(DeveloperCommands.Record<ProtoHero>(words[0]).id)),
        new("land", "opens all of the farm's land", static _ => LandExpansionManager.Instance?.TakeAllExpansions()),
        new("ground", "colours the farm's cells, red where one is taken; again to hide them", static _ => MapCollisionController.Toggle()),
    ];

    public override void AddManagers(SceneObject managers) => managers.Add<PlacesOfOldFarms>();

    public override void Entered()
    {
        if (WQEntityChunkManager.AllEntitiesLoaded)
            MoneyTreeManager.Instance?.AskOnceOnline();
    }
}
