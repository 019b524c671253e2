namespace Shopvane;

/// <summary>Marks the ground of a mill where the tool in the player's hand can work, and of the one that it was brought out for.</summary>
public class ToolReach : Component
{
    public SceneObject? edge, fill;

    private MillStage? mill;

    public override void Start() => mill = Owner.GetInParents<MillStage>();

    public override void Update()
    {
        var tools = ToolInteractController.Instance;
        var isInReach = tools != null && tools.IsInteracting && mill != null && mill.Takes(tools.Tool, tools.Operation);
        edge.Show(isInReach);
        fill.Show(isInReach && tools!.IsSelected(mill!.Owner));
    }
}
