namespace Shopvane;

/// <summary>The coin in its place over the plot; the finger takes it along.</summary>
public class GloomVacuumTool : Component
{
    public Label price;

    /// <summary>What moves with the finger, and the mist that turns around it.</summary>
    public SceneObject coin, swirl;

    private GloomVacuumController vacuum;
    private Vector2 way;

    public void Setup(GloomVacuumController controller, SceneObject place, int coins)
    {
        vacuum = controller;
        price.Text = $"{coins:N0}";
        Get<WQUIFollowTarget>()!.Target = place;
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        way = Vector2.Zero;
        if (!pressed)
            Move();
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        Pointer.TakeDrag();
        way += delta;
        Move();
        vacuum.Drawn(way);
    }

    private void Move()
    {
        coin.LocalPosition = new Vector3(way, coin.LocalPosition.Z);
        swirl.LocalScale = Vector3.One * (1f + MathF.Min(1f, MathF.Max(0f, way.X) / 75f));
    }
}
