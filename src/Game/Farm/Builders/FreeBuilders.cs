namespace Shopvane;

/// <summary>The HUD's count of free builders, there while somebody builds. A touch shows where.</summary>
public class FreeBuilders : TellsAtRest
{
    public WQTooltip tooltip;

    /// <summary>"Builders: 1 free, 1 at work".</summary>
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
