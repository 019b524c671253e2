namespace Shopvane;

/// <summary>While the player is busy with a money tree, the farm around it grows darker, and a window tells about the tree.</summary>
public class MoneyTreeStealShadeDialog : Component
{
    private const float Depth = 400f;
    private const string KnowsWayHome = "LimitVisitBackHome";

    public SceneObject? VignettePrefab;

    /// <summary>The window at home, and the one on a raid.</summary>
    public SceneObject? home, raid;

    /// <summary>Mark the present step: to plant, or to water.</summary>
    public SceneObject? plant, water;

    public Label? wait, coins, bonus, guard, sentAway;
    public Label? onTree, mayTake, fine;

    public SceneObject? Vignette { get; private set; }

    public override void Start()
    {
        if (VignettePrefab == null)
            return;
        Vignette = Instantiate(VignettePrefab, Owner);
        Vignette.LocalPosition = new Vector3(0f, 0f, Depth);
        Vignette.Get<Animation>()?.Play("Vignette_In");
    }

    public void Setup(MoneyTreeState tree)
    {
        var isRaid = WQGameManager.VisitMode;
        var isEmpty = tree.state == MoneyTreeState.MT_STATE_SEED;
        home.Show(!isRaid);
        raid.Show(isRaid);
        plant.Show(isEmpty);
        water.Show(!isEmpty);
        var level = MoneyTreeManager.Instance?.GetConfig(WQLevelManager.CurLevel);
        wait.Write(VLoc.T2("Dialogs", "MoneyTree_Wait", "time", LocaleFormatter.formatDuration(level?.growSeconds ?? 0, reqHours: true, hasSeconds: false)));
        coins.Write(Number(isEmpty ? level?.baseProduct ?? 0 : tree.Left));
        bonus.Write($"+{(tree.baseProduct == 0 || isEmpty ? 0 : (int)((tree.product - tree.baseProduct) * 100L / tree.baseProduct))}%");
        guard.Write(VLoc.T2("Dialogs", "MoneyTree_Level", "value", tree.kelvLevel));
        var raiders = tree.defenceCount + tree.stealCount;
        sentAway.Write(raiders == 0
            ? VLoc.T("Dialogs", "MoneyTree_NoRaiders")
            : VLoc.T2("Dialogs", "MoneyTree_SentAway", "value", tree.defenceCount, "all", raiders));
        var share = tree.Share;
        onTree.Write(Number(tree.Left));
        mayTake.Write(Number(share));
        fine.Write("-" + Number(VashTreeState.FineFor(share)));
    }

    [Callable]
    public static void OnCloseButton()
    {
        if (MoneyTreeScript.instance is { CanStopSteal: true } tree)
            tree.StopSteal(endTool: true);
    }

    /// <summary>However the window was closed, the player is done with the tree.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        if (MoneyTreeScript.instance is { } tree && tree.MoneyTreeStealShadeObject == Owner)
            tree.StopSteal(endTool: true);
        // After the first raid the player may wonder how to get home.
        if (!WQGameManager.VisitMode || WQLevelManager.CurLevel != MoneyTreeScript.UnLockLevel || Prefs.HasKey(KnowsWayHome))
            return;
        Prefs.SetString(KnowsWayHome, "Limited");
        BouncyArrow.AttachArrow(HUD.getHUDElementByName("Home"), ArrowDirection.Down, 0.1f, 0f);
    }

    private static string Number(int value) => LocaleFormatter.formatNumber(value, "number");
}
