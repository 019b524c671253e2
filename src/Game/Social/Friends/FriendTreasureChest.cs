namespace Shopvane;

/// <summary>On each friend's farm stands a chest for the visitor, some time of a day.</summary>
public class FriendTreasureChest : Component
{
    private const string Loot = "DailyTreasureChest_loot", Day = "FriendTreasureChestDay", Number = "FriendTreasureChestNum";

    /// <summary>It stands at one of them.</summary>
    public SceneObject[] places = [];

    private TreasureChestController? chest;

    private static int Today => DateOnly.FromDateTime(Clock.LocalNow).DayNumber;

    /// <summary>How many were opened today. A clock that is set back brings no new ones.</summary>
    private static int openNum => Prefs.GetInt(Day) >= Today ? Prefs.GetInt(Number) : 0;

    public override void Awake()
    {
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
        // After a clock that was ahead nobody waits longer than until tomorrow.
        Prefs.SetInt(Day, Math.Min(Prefs.GetInt(Day), Today));
    }

    public override void OnDestroy() => WQGameManager.VisitModeChanged -= OnVisitModeChanged;

    private void OnVisitModeChanged(bool isVisit)
    {
        if (chest != null)
            Destroy(chest.Owner);
        if (isVisit && openNum < IAPManager_New.CurVip.box)
            SpawnTreasureChest(Rng.Pick(places).Position);
    }

    private void SpawnTreasureChest(Vector3 place)
    {
        chest = LootTableManager.Instance?.SpawnTreasureChestAt(Loot, place, Vector3.Zero, isForVisitor: true);
        if (chest == null)
            return;
        chest.WaitTime = -1f;
        chest.TreasureChestOpened += TreasureChestOpenCallback;
        foreach (var touched in chest.Owner.GetAllInChildren<WQTouchDelegate>(true))
            touched.visitEnabled = true;
    }

    private static void TreasureChestOpenCallback()
    {
        var opened = openNum + 1;
        Prefs.SetInt(Day, Today);
        Prefs.SetInt(Number, opened);
        WQGameManager.RequestSaveUserBlob();
    }
}
