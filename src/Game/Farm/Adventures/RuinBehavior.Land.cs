namespace Shopvane;

/// <summary>A place opens with the land around it, and whoever waited there comes to the farm.</summary>
public partial class RuinBehavior
{
    /// <summary>Its pictures: locked, waiting for somebody, with heroes at work, and with finds to be collected.</summary>
    public string LockedVisual = "", IdleVisual = "", WorkingVisual = "", DoneVisual = "";

    public Prop? picture;

    /// <summary>The player knows it and can send somebody.</summary>
    public bool IntroSeen => InventoryHelper.GetFlag(IntroFlag) > 0;

    /// <summary>Nobody has been there yet, and somebody could go.</summary>
    public bool IsNews =>
        IntroSeen && !WQGameManager.VisitMode && InventoryHelper.GetFlag(AdventuresHere) == 0 && HeroManager.Instance is { AvailableHeroes.Count: > 0 };

    /// <summary>The player's level from which it can be had.</summary>
    public int levelUnlock => CoveredLand?.unlockLevel ?? ProtoData?.levelUnlock ?? 0;

    private string IntroFlag => RecordId + "_intro_seen";

    private ProtoLandExpansion? CoveredLand =>
        LandExpansionManager.Instance?.GetLandExpansion(LandExpansionManager.GetId(Owner.Position)) is { dc_plotContains: { } content } land
        && content.Contains("POI:")
            ? land : null;

    private string LookNow() =>
        !IsExploring ? IntroSeen || LockedVisual.Length == 0 ? IdleVisual : LockedVisual
        : SecondsRemainingForExploration < 1 ? DoneVisual : WorkingVisual;

    /// <summary>Land may have been bought before the place stood on it: "loaded" comes with every start.</summary>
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
            // What the first walk takes is a gift.
            foreach (var (item, count) in EntryRequirements)
                InventoryHelper.SetItemMinimumTo("currency", item, count, "FirstAdventure");
        if (HeroManager.Instance is { } heroes && heroes.GetHeroUnlockedWithRuin(RecordId) is { } hero && heroes.GetHero(hero) == null
            && WQQuestManager.Instance is { } quests && quests.GetQuest("FTUE_Intro_" + hero) is { } arrival)
            quests.StartQuest(arrival);
    }
}
