namespace Shopvane;

/// <summary>Skips lessons for players who need none.</summary>
public partial class FTUEManager
{
    /// <summary>If this preference is 1, each start skips the opening and grants a present instead. For test devices.</summary>
    private const string kFTUEDisabled = "fute_disabled";

    private const int TinyFarmLevel = 4;
    private const int FamilyLevel = 5;
    private const string TinyFarmLesson = "QST_FTUE_Rangeland_02";

    private static readonly string[] OpeningLines =
    [
        "FTUE_PHASE1_01", "FTUE_PHASE1_01-1", "FTUE_PHASE1_02", "FTUE_PHASE1_03", "FTUE_PHASE2_01", "FTUE_PHASE3_01", "FTUE_PHASE8_01",
        "FTUE_PHASE12_01", "FTUE_PHASE13_01", "FTUE_PHASE16_01",
    ];

    private static readonly string[] FirstHands = ["Dakota_01", "Johnny_01", "Heidi_01", "Dr_Grace_01"];

    /// <summary>Buildings whose land belongs to the player after the opening.</summary>
    private static readonly string[] FirstBuildings = ["Farmhouse_01", "Barn_01"];

    /// <summary>Ends the opening at once, with what it would have given.</summary>
    public static void SkipFTUE(bool levelUp)
    {
        foreach (var id in OpeningLines)
            WQQuestManager.Instance?.CompleteQuestLine(WQQuestManager.Instance.GetQuest(id));
        foreach (var hand in FirstHands)
            HeroManager.Instance?.SpawnAndIntroduceLocalHero(hand);
        CompleteFTUE();
        ResetGameState();
        WQActionManager.Instance?.RemoveAllSequences();
        FTUENotifDialog.HideDialog();
        BouncyArrow.RemoveArrow();
        if (levelUp)
            setPlayerLevel(4);
        InventoryHelper.Currency?.Add(InventoryHelper.SoftCurrency, 1500, "grant/Skip FTUE");
        InventoryHelper.Currency?.Add(InventoryHelper.HardCurrency, 100, "grant/Skip FTUE");
        foreach (var home in FirstBuildings)
            LandExpansionManager.OnBuildingComplete(home);
    }

    /// <summary>Raises the player to a level, but never takes one away.</summary>
    public static void setPlayerLevel(int level)
    {
        if (InventoryHelper.CountOf("level") < level && WQProtoDatabase.GetProtoLevelForLevel(level) is { } record)
            InventoryHelper.Currency?.Add("xp", record.xpRequirement - InventoryHelper.CountOf("xp"), "SetLevel:" + level);
    }

    private static void OnQuestsLoaded()
    {
        MarketGuideManager.SkipAllQuest();
        if (Prefs.GetInt(kFTUEDisabled) == 1)
            SkipFTUE(levelUp: false);
    }
}
