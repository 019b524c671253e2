namespace Shopvane;

/// <summary>A news card that gives some speed seeds for a single tap.</summary>
public class SpeedSeedGrantMOTD : DialogMOTD
{
    /// <summary>The flag that saves that they were taken; empty for seeds that can be taken again.</summary>
    public string GrantedFlag = "";

    /// <summary>The setting with their number; empty for one.</summary>
    public string AmountSetting = "";

    public SceneObject IconAnchor;
    public Label countLabel;

    private int grantAmount => AmountSetting.Length == 0 ? 1 : (int)WQProtoDatabase.GetSetting(AmountSetting);

    public override void Start() => countLabel.Text = $"×{grantAmount}";

    [Callable]
    public void OnGrantClick()
    {
        if (GrantedFlag.Length > 0 && InventoryHelper.GetFlag(GrantedFlag) > 0)
            return;
        Prizes.Give(FastFinish.SpeedSeed, grantAmount, nameof(SpeedSeedGrantMOTD), IconAnchor.Position);
        if (GrantedFlag.Length > 0)
            InventoryHelper.SetFlag(GrantedFlag, 1);
        ClosePanel();
    }
}
