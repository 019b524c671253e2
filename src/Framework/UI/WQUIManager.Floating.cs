namespace Shopvane;

/// <summary>Makes elements that float over the world for a moment.</summary>
public partial class WQUIManager
{
    /// <summary>Copies a template to a place above the HUD of the farm or of the market, where that HUD's camera sees it.</summary>
    public SceneObject CreateFloating(SceneObject template, bool inMarketHud)
    {
        var panel = (inMarketHud ? _OtherDialogPanel : _basePanel)!.Owner;
        return Instantiate(template, panel, copy => UIHelper.MoveToLayer(copy, panel.Layer));
    }
}
