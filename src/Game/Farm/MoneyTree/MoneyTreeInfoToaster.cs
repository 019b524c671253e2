namespace Shopvane;

/// <summary>Shows how a money tree is doing: not planted, growing, or ready to be picked.</summary>
public class MoneyTreeInfoToaster : TimedToaster
{
    public SceneObject? SeedStateGroup;
    public SceneObject? GrowingStateGroup;
    public SceneObject? MatureStateGroup;
    public Label? MessageLabel;

    /// <summary>The harvest, for a growing tree and for one that is ready.</summary>
    public Label? AmountLabel;

    public Label? AmountLabel2;
    public Label? TimeLabel;

    /// <summary>What helpers add to the harvest, and the level of the tree's guard.</summary>
    public Label? LevelLabel;

    public Label? LevelLabel2;
    public Label? remainLabel;
    public Label? StealLabel;
    public Label? SuccessLabel;

    private double readyAt;

    public override void Awake()
    {
        base.Awake();
        MoneyTreeScript.MoneyTreeStateChangedEvent += Setup;
    }

    public override void OnDestroy() => MoneyTreeScript.MoneyTreeStateChangedEvent -= Setup;

    public void Setup(MoneyTreeState state)
    {
        readyAt = Clock.RealTime + state.growingSeconds;
        SeedStateGroup.Show(state.state == MoneyTreeState.MT_STATE_SEED);
        GrowingStateGroup.Show(state.state == MoneyTreeState.MT_STATE_GROWING);
        MatureStateGroup.Show(state.state == MoneyTreeState.MT_STATE_MATURE);
        var bonus = state.baseProduct == 0 ? 0 : (int)((state.product - state.baseProduct) * 100L / state.baseProduct);
        MessageLabel.Write(Text(WQGameManager.VisitMode ? "MoneyTree_FriendUnplanted" : "MoneyTree_Unplanted"));
        AmountLabel.Write(Number(state.product));
        AmountLabel2.Write(Number(state.product));
        LevelLabel.Write($"+{bonus}%");
        remainLabel.Write(Number(state.Left));
        LevelLabel2.Write(Text("MoneyTree_Level", state.kelvLevel));
        StealLabel.Write(Text("MoneyTree_Times", state.stealCount));
        SuccessLabel.Write(Text("MoneyTree_Times", state.defenceCount));
        ShowTime();
    }

    public override void Update()
    {
        ShowTime();
        base.Update();
    }

    private void ShowTime() => TimeLabel.Write(LocaleFormatter.formatDuration(Math.Max(0, (int)(readyAt - Clock.RealTime)), reqHours: true));

    private static string Number(int value) => LocaleFormatter.formatNumber(value, "number");

    private static string Text(string key, int value = 0) => VLoc.T2("Dialogs", key, "value", value) ?? "";
}
