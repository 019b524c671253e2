namespace Shopvane;

/// <summary>Keeps its grid centred on a point, however many cells it has.</summary>
public class UIGridKeepCenter : Component
{
    public SceneObject toPoint;

    /// <summary>Whether to centre the grid along its line only, and not across.</summary>
    public bool KeepSingleLine = true;

    private Grid grid = null!;

    public override void Awake() => grid = Get<Grid>()!;

    public override void Update()
    {
        // The grid's own place is the middle of its first cell.
        var half = (grid.ContentSize - grid.cell) * 0.5f * Owner.LocalScale.X;
        if (KeepSingleLine)
            half = grid.vertical ? half with { X = 0f } : half with { Y = 0f };
        Owner.LocalPosition = toPoint.LocalPosition + new Vector3(-half.X, half.Y, 0f);
    }
}
