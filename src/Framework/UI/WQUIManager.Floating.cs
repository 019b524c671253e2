namespace Shopvane;

/// <summary>What floats over the world for a moment.</summary>
public partial class WQUIManager
{
    /// <summary>A copy of a template above the HUD of the farm or of the market, seen by that HUD's camera.</summary>
    public SceneObject CreateFloating(SceneObject template, bool inMarketHud)
    {
        var panel = (inMarketHud ? _OtherDialogPanel : _basePanel)!.Owner;
        return Instantiate(template, panel, copy => UIHelper.MoveToLayer(copy, panel.Layer));
    }
}
