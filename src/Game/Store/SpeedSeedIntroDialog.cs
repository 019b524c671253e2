namespace Shopvane;

/// <summary>What speed seeds are for, on the first tap on one. The first few come with it.</summary>
public class SpeedSeedIntroDialog : Component
{
    public const string kFirstTimeSpeedSeed = "speedSeedFTUE";

    public Label? countLabel;

    public static int NumStartingSpeedSeeds => (int)WQProtoDatabase.GetSetting("GiftingInitialSpeedSeedGrant");

    public static bool IsEligible() => FacebookGiftingManager.IsUnlocked && InventoryHelper.GetFlag(kFirstTimeSpeedSeed) == 0;

    /// <summary>The seeds are the player's at once: a game that ends behind the window takes nothing back.</summary>
    public override void Start()
    {
        countLabel.Write($"×{NumStartingSpeedSeeds}");
        if (!IsEligible())
            return;
        InventoryHelper.Currency?.Add(FastFinish.SpeedSeed, NumStartingSpeedSeeds);
        InventoryHelper.SetFlag(kFirstTimeSpeedSeed, 1);
    }
}
