namespace Shopvane;

/// <summary>The HUD's count of free builders. A touch tells it in words, another one shows where they build.</summary>
public class FreeBuilders : Component
{
    private const float AgainSeconds = 2f;

    public WQTooltip tooltip;

    private double shownUntil;

    /// <summary>"1 free, 1 building".</summary>
    public static string Count => BuildingHeroController.Instance.Alive() is { } builders
        ? VLoc.T2("Dialogs", "Builders_Free", "free", builders.FreeBuilders, "busy", builders.BusyBuilders) ?? ""
        : "";

    public override void OnEnable() => BuildingHeroController.Instance.Alive()?.setDisplayUpdate();

    [Callable]
    public void OnClick()
    {
        if (BuildingHeroController.Instance.Alive() is not { } builders)
            return;
        if (Clock.RealTime < shownUntil && builders.BusySite is { } site)
        {
            WQRtsCameraController.FocusCameraAt(site.Position, null);
            return;
        }
        shownUntil = Clock.RealTime + AgainSeconds;
        WQTooltip.AddTooltip(Owner, tooltip, Count);
    }
}
