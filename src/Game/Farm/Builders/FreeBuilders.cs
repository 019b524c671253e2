namespace Shopvane;

/// <summary>The HUD's counter of free builders, shown while somebody builds. A touch leads to the site.</summary>
public class FreeBuilders : TellsAtRest
{
    public WQTooltip tooltip;

    /// <summary>The counter in words, such as "Builders: 1 free, 1 at work".</summary>
    public static string Count => BuildingHeroController.Instance.Alive() is { } builders
        ? VLoc.T2("Dialogs", "Builders_Free", "free", builders.FreeBuilders, "busy", builders.BusyBuilders) ?? ""
        : "";

    [Callable]
    public void OnClick()
    {
        Tell();
        if (BuildingHeroController.Instance?.BusySite is { } site)
            WQRtsCameraController.FocusCameraAt(site.Position, null);
    }

    protected override WQTooltip? Say() => WQTooltip.AddTooltip(Owner, tooltip, Count);
}
