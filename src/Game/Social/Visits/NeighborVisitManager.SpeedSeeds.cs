namespace Shopvane;

/// <summary>Speed seeds for friends. A player who uses one on a friend's farm gets a reward there, and another one at home.</summary>
public partial class NeighborVisitManager
{
    private const string currencyName = "speedseedvisit";
    private const string Award = "SpeedSeedVisitAward";

    private static readonly PerGame<bool> knowsSpeedSeeds = new(static () => false);

    private long _speedSeedTime;
    private int cooldowntime = 18 * WQTime.HOUR;

    /// <summary>Seeds used on friends' farms whose reward at home is still to come. Each number says how many had been used since the last refill.</summary>
    private List<int> _spentSeeds = [];

    public static int MySpeedSeed => InventoryHelper.CountOf(currencyName);

    public static int MostSpeedSeeds => WQInventory.GetMaxValue(currencyName);

    /// <summary>When all seeds come back, in Unix seconds.</summary>
    public static long SpeedSeedTime => Instance.Alive()?._speedSeedTime ?? 0L;

    /// <summary>Whether the player has been told what the seeds are for.</summary>
    public static bool DisplayedSpeedSeedIntro
    {
        get => knowsSpeedSeeds.Value;
        private set => knowsSpeedSeeds.Value = value;
    }

    public override void Update()
    {
        if (_speedSeedTime == 0L || WQTime.CurrentUnix() <= _speedSeedTime || InventoryHelper.Currency is not { } purse)
            return;
        _speedSeedTime = WQTime.CurrentUnix() + cooldowntime;
        purse.Add(currencyName, Math.Max(0, WQInventory.GetMaxValue(currencyName) - MySpeedSeed), "SpeedSeedCooldown");
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Uses a seed on something that grows on the visited friend's farm.</summary>
    /// <param name="key">The web server's key of what grows there.</param>
    /// <param name="objectId">The id of the same thing in the friend's own game.</param>
    /// <param name="position">Where the reward comes out, in the world.</param>
    /// <returns>False without a seed; then the player learns when there will be new ones.</returns>
    public bool UseSpeedSeed(string key, string objectId, Vector3 position)
    {
        if (MySpeedSeed < 1)
        {
            ShowOutOfSpeedSeed();
            return false;
        }
        InventoryHelper.Currency!.Remove(currencyName, 1, "UseSpeedSeed");
        _spentSeeds.Add(Math.Clamp(MostSpeedSeeds - MySpeedSeed, 1, MostSpeedSeeds));
        SocialNet.send(static _ => { }, "logic=SpeedSeed&fid={0}&key={1}", curFriendInfo?.id ?? "", key);
        FriendAppendBlobManager.SpeedSeedSent(NeighborPlayerID, objectId);
        if (AwardTable(1) is { } thanks)
            LootTableManager.Instance!.SpawnDoobersAt(thanks, position, 0f, 1);
        if (MySpeedSeed == 0)
            WQFlyOffTextManager.Instance?.SpawnText(VLoc.T("Dialogs", "Neighbor_SpeedSeedLastUsed") ?? "", UIHelper.WorldToUIPoint(position), 3f, Color.White);
        return true;
    }

    /// <summary>Explains what speed seeds do on a friend's farm.</summary>
    /// <param name="forceIt">Whether to explain it even to a player who has seen it.</param>
    public static void ShowIntro(bool forceIt)
    {
        if (!WQGameManager.VisitMode || !forceIt && DisplayedSpeedSeedIntro)
            return;
        DisplayedSpeedSeedIntro = true;
        WQUIManager.Instance?.OpenDialogByName("FriendshipFertilizerInfoGuide");
    }

    public static void ShowOutOfSpeedSeed()
    {
        if (MySpeedSeed < 1)
            WQUIManager.Instance?.OpenDialogByName("OutOfFriendshipFertilizerDialog");
    }

    /// <summary>The loot table that rewards a seed. It gets better with every seed that is used before the next refill.</summary>
    private static string? AwardTable(int spent) => WQProtoDatabase.GetSetting(Award + spent)?.stringValue;

    private void OnWorldLoaded()
    {
        if (WQGameManager.VisitMode)
            return;
        if (_speedSeedTime == 0L)
            _speedSeedTime = 1L;
        Routines.Run(Owner, TellAtHome());
        if (_spentSeeds.Count > 0)
            Routines.Run(Owner, ThankAtHome());
    }

    private void OnVisitModeChanged(bool isVisit) => OnWorldLoaded();

    private IEnumerator ThankAtHome()
    {
        // A player who closes the game on a visit is still on the way home when it is saved, and gets the thanks at the next start.
        while (WQGameManager.VisitModeLoading || CloudTransition.Instance?.IsPlaying == true || HUD.Instance is not { Owner.ActiveInHierarchy: true })
            yield return null;
        var place = HUD.getHUDElementByName("Friends")?.Position ?? Vector3.Zero;
        // The next visit may have begun meanwhile.
        if (WQGameManager.VisitMode)
            yield break;
        foreach (var spent in _spentSeeds)
        {
            WQEngineNotifications.RaiseDeed(DeedKind.SeedForFriend);
            if (AwardTable(spent) is { } thanks)
                LootTableManager.Instance!.SpawnHarvestPackageAt(thanks, place, isUILocation: true, 1);
        }
        _spentSeeds.Clear();
        WQGameManager.RequestSaveUserBlob();
    }
}
