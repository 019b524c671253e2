namespace Shopvane;

/// <summary>Opens the place with the land around it, and lets the hero who waited there come to the farm.</summary>
public partial class RuinBehavior
{
    /// <summary>The place's pictures: locked, waiting for somebody, with heroes at work, and with finds to collect.</summary>
    public string LockedVisual = "", IdleVisual = "", WorkingVisual = "", DoneVisual = "";

    public Prop? picture;

    /// <summary>Whether the place is open: the player knows it and can send somebody.</summary>
    public bool IntroSeen => InventoryHelper.GetFlag(IntroFlag) > 0;

    /// <summary>Whether nobody has been there yet, and somebody could go.</summary>
    public bool IsNews =>
        IntroSeen && !WQGameManager.VisitMode && InventoryHelper.GetFlag(AdventuresHere) == 0 && HeroManager.Instance is { AvailableHeroes.Count: > 0 };

    /// <summary>The player's level that opens the place.</summary>
    public int levelUnlock => CoveredLand?.unlockLevel ?? ProtoData?.levelUnlock ?? 0;

    private string IntroFlag => RecordId + "_intro_seen";

    private ProtoLandExpansion? CoveredLand =>
        LandExpansionManager.Instance?.GetLandExpansion(LandExpansionManager.GetId(Owner.Position)) is { dc_plotContains: { } content } land
        && content.Contains("POI:")
            ? land : null;

    private string LookNow() =>
        !IsExploring ? IntroSeen || LockedVisual.Length == 0 ? IdleVisual : LockedVisual
        : SecondsRemainingForExploration < 1 ? DoneVisual : WorkingVisual;

    /// <summary>Opens the place once its land is bought, even if that was before the place stood there: "loaded" comes with every start.</summary>
    private void OnLandExpansion(string id, string eventId)
    {
        var isBought = eventId is "completed" or "loaded";
        if (!isBought || WQGameManager.VisitMode || createdDuringVisit || ProtoData == null || IntroSeen || LandExpansionManager.IsWild(Owner.Position))
            return;
        InventoryHelper.SetFlag(IntroFlag, 1);
        if (IsPrizedAnimal)
            return;
        AdventureUnlock?.Invoke(RecordId);
        if (eventId == "completed")
            FarmIntro.Present(this);
        if (InventoryHelper.GetFlag(AllAdventures) == 0)
            // What the first exploration needs is a gift.
            foreach (var (item, count) in EntryRequirements)
                InventoryHelper.SetItemMinimumTo("currency", item, count, "FirstAdventure");
        if (HeroManager.Instance is { } heroes && heroes.GetHeroUnlockedWithRuin(RecordId) is { } hero && heroes.GetHero(hero) == null
            && WQQuestManager.Instance is { } quests && quests.GetQuest("FTUE_Intro_" + hero) is { } arrival)
            quests.StartQuest(arrival);
    }
}
