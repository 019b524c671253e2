namespace Shopvane;

/// <summary>Puts a coin over a plot that can be had. Dragging it to the right buys the plot and swallows its mist.</summary>
public class GloomVacuumController : Component
{
    private const float BuyingWay = 75f;

    /// <summary>The coin, which stands over the plot until it is dragged.</summary>
    public SceneObject ToolUIPrefab;

    private ProtoLandExpansion? plot;
    private SceneObject? toolUI;
    private SceneObject? place;

    /// <summary>Raised with true when the coin appears, and with false when it goes.</summary>
    public static event Action<bool>? GloomVacuumEvent;

    public static GloomVacuumController? Instance { get; private set; }

    /// <summary>Called once when the coin goes, with whether the plot was bought.</summary>
    [Runtime] public Action<bool>? EndInteractionCallback { get; set; }

    public override void Attached() => Instance = this;

    public void EnterInteractionMode(ProtoLandExpansion expansion)
    {
        EndInteractionMode();
        plot = expansion;
        place ??= new SceneObject("GloomVacuumPlace", Owner);
        place.Position = expansion.position;
        toolUI = WQUIManager.Instance!.CreateUIElement(ToolUIPrefab);
        toolUI.Get<GloomVacuumTool>()!.Setup(this, place, expansion.unlockCoins);
        GloomVacuumEvent?.Invoke(true);
    }

    public void EndInteractionMode()
    {
        if (plot is not { } expansion)
            return;
        plot = null;
        if (toolUI != null)
            Destroy(toolUI);
        GloomVacuumEvent?.Invoke(false);
        var callback = EndInteractionCallback;
        EndInteractionCallback = null;
        callback?.Invoke(LandExpansionManager.Instance?.IsPurchased(expansion.id) == true);
    }

    /// <param name="way">How far the coin was dragged from its place, in UI units.</param>
    internal void Drawn(Vector2 way)
    {
        if (plot is { } expansion && way.X > 0f && way.Length() > BuyingWay)
            LandExpansionManager.Instance?.CompleteExpansion(expansion.id);
    }
}
