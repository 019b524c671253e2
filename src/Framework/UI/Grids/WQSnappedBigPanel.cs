namespace Shopvane;

/// <summary>A strip of large pages: a short swipe is enough to turn one.</summary>
public class WQSnappedBigPanel : WQSnappedPanel
{
    private const float Lead = 2.5f;

    private float before, lead;

    public override void Update()
    {
        if (Panel.content.Alive() is { } content)
        {
            // The selection runs ahead of the finger, by a quarter of the screen at most, until the page has arrived.
            var moved = content.LocalPosition.X - before;
            before = content.LocalPosition.X;
            if (Panel.IsRunning)
                lead = Math.Clamp(lead + moved * Lead, -Screen.UnitWidth / 4f, Screen.UnitWidth / 4f);
            else if (SelectedItem is { } selected && MathF.Abs(base.DistanceOf(selected)) < 1f)
                lead = 0f;
        }
        base.Update();
    }

    protected override float PickDistance(SceneObject item) => base.PickDistance(item) + lead;
}
