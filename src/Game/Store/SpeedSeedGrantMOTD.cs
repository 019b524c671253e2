namespace Shopvane;

/// <summary>A card with some speed seeds on it, for a single tap.</summary>
public class SpeedSeedGrantMOTD : DialogMOTD
{
    /// <summary>Remembers that they were taken; empty for seeds that may come again.</summary>
    public string GrantedFlag = "";

    /// <summary>The setting that tells how many; empty for one.</summary>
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
