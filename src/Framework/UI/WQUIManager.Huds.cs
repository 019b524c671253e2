namespace Shopvane;

public partial class WQUIManager
{
    /// <summary>Far enough back for any number of dialogs in front.</summary>
    private const float HudDepth = 3000f;

    private readonly Dictionary<string, WQHud> _hudList = [];

    /// <summary>Called after every change of the HUD.</summary>
    public static Action? hudActive;

    [Runtime]
    public WQHud? CurrentHud { get; set; }

    [Runtime]
    public WQHud? CurrentMarketHud { get; set; }

    /// <summary>Shows the HUD of a game state that was entered.</summary>
    public void SwitchHUD(SceneObject? template)
    {
        if (template == null)
            return;
        var cacheAll = SavedValue.Read(WQVRuntime.Current, "UIManagerCacheHuds", false);
        var isNew = false;
        if (!_hudList.TryGetValue(template.Name, out var hud) || hud == null)
        {
            isNew = true;
            hud = CreateUIElement<WQHud>(template);
            if (hud == null)
                return;
            hud.Owner.LocalPosition = hud.Owner.LocalPosition with { Z = HudDepth };
            if (hud.cacheMe || cacheAll)
                _hudList[template.Name] = hud;
        }
        if (IsHeld() || hud == CurrentHud)
        {
            // A new HUD that is refused must not stay on the screen. One that was there before may only be covered by the little farm.
            if (isNew && hud != CurrentHud)
                PutAway(hud, cacheAll);
            return;
        }
        if (CurrentHud.Alive() is { } old)
            PutAway(old, cacheAll);
        CurrentHud = hud;
        hud.Owner.Active = true;
        hudActive?.Invoke();
    }

    public void RemoveHud(SceneObject template)
    {
        if (!_hudList.Remove(template.Name, out var hud))
            return;
        Destroy(hud.Owner);
        if (CurrentMarketHud.Alive() is { } market)
            Destroy(market.Owner);
    }

    private bool IsHeld()
    {
        if (CurrentHud.Alive() is not { } hud)
            return false;
        return hud.Owner.Name.StartsWith("ZaziZazuHud", StringComparison.Ordinal)
            || hud.Owner.Name.StartsWith("Market_HUD", StringComparison.Ordinal) && WQGameStateManager.Instance?.CurrentState is { HoldsHud: true };
    }

    private static void PutAway(WQHud hud, bool cacheAll)
    {
        hud.Owner.Active = false;
        if (!cacheAll && !hud.cacheMe)
            Destroy(hud.Owner);
    }
}
