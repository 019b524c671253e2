namespace Shopvane;

/// <summary>The castle keep on the farm, where helpers from elsewhere meet.</summary>
public sealed class CastleKeepTap : WQTouchBehavior
{
    public override bool OnTap()
    {
        if (WQGameManager.VisitMode)
            return false;
        CastleKeepDialog.Open();
        return true;
    }
}
