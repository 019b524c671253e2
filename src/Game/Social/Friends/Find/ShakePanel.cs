namespace Shopvane;

/// <summary>Finds players who shake at the same time. With a mouse, shaking means to swing it to and fro over the phones.</summary>
public class ShakePanel : NearByPanel
{
    private const int TurnsToShake = 5;
    private const float LeastSwing = 12f, SecondsToShake = 1.2f;

    /// <summary>Shown before anybody was found, and once somebody was.</summary>
    public SceneObject nonePanel, refindPanel;

    private int turns;
    private float began;
    private float lastX, direction;

    public override void Start()
    {
        itemTable.Owner.Children[0].Active = false;
        Show([]);
    }

    public override void Update()
    {
        var swing = Pointer.Position.X - lastX;
        if (MathF.Abs(swing) < LeastSwing)
            return;
        lastX = Pointer.Position.X;
        if (MathF.Sign(swing) == MathF.Sign(direction))
            return;
        direction = swing;
        if ((float)Clock.UnscaledTime - began > SecondsToShake)
            (began, turns) = ((float)Clock.UnscaledTime, 0);
        if (++turns < TurnsToShake)
            return;
        turns = 0;
        OnRefresh();
    }

    [Callable]
    public override void OnRefresh() => Search(NearByManager.GetShakePlayerList);

    protected override void Show(List<object?> users)
    {
        base.Show(users);
        nonePanel.Active = users.Count == 0;
        refindPanel.Active = users.Count > 0;
    }
}
