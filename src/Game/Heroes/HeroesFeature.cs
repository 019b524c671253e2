namespace Shopvane;

/// <summary>What those who live on the farm add to the HUD, and the window that lists everybody who helps.</summary>
public sealed class HeroesFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Places, 15, "Roles", "1f415", "ui_Companions")
        {
            Place = HudPlace.Farm, Level = 4, AppearsAt = 17, Spot = new(-510f, 51f), Drawing = "hero-house",
            Opens = static () => JueseUpDialog.Open(JueseUpDialog.jueseDialog, JueseUpDialog.OpenedByHud),
        },
        new(HudGroup.People, 9, "Helpers", "1f469-200d-1f33e", "ui_Helpers")
        {
            Level = 4, AppearsAt = 17, Opens = static () => WQUIManager.Instance?.OpenDialogByName("Helpers"),
        },

        new Helper(1, "Hands", "1f469-200d-1f33e", "Adventures")
        {
            About = "Dialogs:Helpers_HandsWork",
            Note = static () => Helper.Free(Hands.Count(static hand => hand.IsAvailable), Hands.Count()),
        },
        new Helper(2, "Companions", "1f415", "Roles")
        {
            About = "Dialogs:Helpers_CompanionsWork",
            Note = static () =>
                Helper.Hungry(Companions.Count(static pet => JueseDataManager.instance?.WishOf((JueseEnum)pet.id) is not null), Companions.Count()),
        },
        new Helper(3, "Prized", "1f404", "Adventures")
        {
            About = "Dialogs:Helpers_PrizedWork",
            Opens = LeadToPens,
            Note = static () => Helper.Free(Pens.Count(static pen => !pen.IsExploring), Pens.Count()),
        },
        new Helper(4, "Small", "animal-farm", "SmallAnimals")
        {
            About = "Dialogs:Helpers_SmallWork",
            Note = static () => Helper.Hungry(ZaziZazuManager.Instance?.Hungry ?? 0, ZaziZazuManager.Instance?.GetAnimalsNum() ?? 0),
        },
        new Helper(5, "Guests", "1f91d", "Friends")
        {
            About = "Dialogs:Helpers_GuestsWork",
            Opens = static () => OnTheFarm.Go(static () => WQUIManager.Instance?.OpenCustomDialog<FriendInvitationDialog>()?.Setup(static () => { })),
            Note = static () => Free(static hero => hero.IsFriend),
        },
        new Helper(6, "Knights", "alliance-token", "Alliance")
        {
            About = "Dialogs:Helpers_KnightsWork",
            Note = static () => Free(static hero => hero is { IsPlayers: false, IsFriend: false }),
        },
        new Helper(7, "Lent", "1f44b", "Alliance")
        {
            About = "Dialogs:Helpers_LentWork",
            Note = static () => AllianceManager.NextHandIn is > 0 and var seconds && AllianceManager.FreeHands == 0
                ? Delay.For("Explorers", seconds).Until
                : Helper.Free(AllianceManager.FreeHands, AllianceManager.AllHands),
        },
        new Helper(8, "Celebrities", "1f483", "Stars", HudPlace.Market)
        {
            About = "Dialogs:Helpers_StarsWork", Opens = static () => MarketWay.Go(MarketWay.ToStars.Show),
            Note = static () => MarketWay.ToStars.Delay?.Until
                ?? VLoc.T("Dialogs", MarketStarNpcManager.Instance?.curRuning == true ? "Helpers_Here" : "Helpers_Nobody")
                ?? "",
        },
    ];

    private static IEnumerable<HeroBehavior> Everybody => HeroManager.Instance?.Heros.Values ?? [];

    private static IEnumerable<HeroBehavior> Hands =>
        Everybody.Where(static hero => hero is { IsPlayers: true, IsFriend: false, ProtoData.heroType: HeroType.Hero });

    private static IEnumerable<Pet> Companions => PetManager.allPetList.Values.Where(static pet => !pet.IsLock);

    private static IEnumerable<RuinBehavior> Pens =>
        SceneObject.FindAll<RuinBehavior>().Where(static site => site is { IsPrizedAnimal: true, IntroSeen: true });

    public override void AddSounds()
    {
        InnController.InnControllerTap += static inn => GameSounds.PlayIfSet(inn.onTapSoundId);
        WQGameNotifications.HeroIntroShown += static () => GameSounds.PlayStinger("sndNewHero");
    }

    /// <summary>Leads to the player's prized animals, or to where they are sold.</summary>
    private static void LeadToPens()
    {
        if (Pens.Any())
            HudEntry.Find("Adventures", HudPlace.Farm).Open();
        else
            OnTheFarm.Go(static () => Market.OpenDialog(MarketCategory.PrizedAnimal));
    }

    private static string Free(Func<HeroBehavior, bool> kind) => Helper.Free(Everybody.Count(hero => kind(hero) && hero.IsAvailable), Everybody.Count(kind));
}
