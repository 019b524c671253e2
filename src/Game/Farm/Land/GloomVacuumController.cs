namespace Shopvane;

/// <summary>The coin over a plot that can be had: drawn to the right, it buys the plot and swallows its mist.</summary>
public class GloomVacuumController : Component
{
    private const float BuyingWay = 75f;

    /// <summary>Stands over the plot and is drawn.</summary>
    public SceneObject ToolUIPrefab;

    private ProtoLandExpansion? plot;
    private SceneObject? toolUI;
    private SceneObject? place;

    public static GloomVacuumController? Instance { get; private set; }

    /// <summary>Whether the tool is out.</summary>
    public static event Action<bool>? GloomVacuumEvent;

    /// <summary>Told once when it ends, with whether the plot was bought.</summary>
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

    /// <param name="way">From where the coin was taken, in UI units.</param>
    internal void Drawn(Vector2 way)
    {
        if (plot is { } expansion && way.X > 0f && way.Length() > BuyingWay)
            LandExpansionManager.Instance?.CompleteExpansion(expansion.id);
    }
}
