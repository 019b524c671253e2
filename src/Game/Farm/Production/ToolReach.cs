namespace Shopvane;

/// <summary>Shows on the ground that the tool in the player's hand can work here, and where it was asked for.</summary>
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
