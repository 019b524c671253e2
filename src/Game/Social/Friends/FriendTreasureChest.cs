namespace Shopvane;

/// <summary>Puts a chest for the visitor on friends' farms, until the player has opened enough of them for the day.</summary>
public class FriendTreasureChest : Component
{
    private const string Loot = "DailyTreasureChest_loot", Day = "FriendTreasureChestDay", Number = "FriendTreasureChestNum";

    /// <summary>The places where the chest can stand.</summary>
    public SceneObject[] places = [];

    private TreasureChestController? chest;

    /// <summary>How many chests the player has opened today.</summary>
    private static int openNum => OnceADay.IsTaken(Day) ? Prefs.GetInt(Number) : 0;

    public override void Awake() => WQGameManager.VisitModeChanged += OnVisitModeChanged;

    public override void OnDestroy() => WQGameManager.VisitModeChanged -= OnVisitModeChanged;

    private void OnVisitModeChanged(bool isVisit)
    {
        if (chest != null)
            Destroy(chest.Owner);
        if (isVisit)
            SpawnTreasureChest(Rng.Pick(places).Position);
    }

    private void SpawnTreasureChest(Vector3 place)
    {
        chest = LootTableManager.Instance?.SpawnTreasureChestAt(Loot, place, Vector3.Zero, isForVisitor: true);
        if (chest == null)
            return;
        chest.WaitTime = -1f;
        if (openNum >= IAPManager_New.CurVip.box)
            chest.refuse = static () => MarketTools.Notice("chest_none_left");
        chest.TreasureChestOpened += TreasureChestOpenCallback;
        foreach (var touched in chest.Owner.GetAllInChildren<WQTouchDelegate>(includeInactive: true))
            touched.visitEnabled = true;
    }

    private static void TreasureChestOpenCallback()
    {
        var opened = openNum + 1;
        OnceADay.Take(Day);
        Prefs.SetInt(Number, opened);
        WQGameManager.RequestSaveUserBlob();
    }
}
