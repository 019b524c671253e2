namespace Shopvane;

/// <summary>Tells what signing in at a network brings, and leads there.</summary>
public class FBConnectMOTD : DialogMOTD
{
    public Label CrownAmount;

    public override void Start() => CrownAmount.Text = $"{SocialManager.GetFBIncentiveCrownAmount}";

    public override void OnClick()
    {
        ClosePanel();
        AccountDialog.Open();
    }
}
