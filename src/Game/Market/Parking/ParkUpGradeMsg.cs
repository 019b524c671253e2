namespace Shopvane;

/// <summary>A bay at one of its levels: the owner's share of what cars earn there, and the bonus for the owners of the cars.</summary>
public class ParkUpGradeMsg : Component
{
    public Label lblLevel, lblEarn, lblAdd;

    public void Show(ParkConf bay)
    {
        lblLevel.Text = GameText.Of("VParkLevel", bay.level);
        lblEarn.Text = GameText.Of("VParkShare", Percent(bay.earnRate));
        lblAdd.Text = bay.earnAdd > 0f ? GameText.Of("VParkAdd", Percent(bay.earnAdd)) : "";
    }

    public static int Percent(float share) => (int)(share * 100f + 0.5f);
}
