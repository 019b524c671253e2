namespace Shopvane;

/// <summary>A strip of large pages: a short swipe is enough to turn one.</summary>
public class WQSnappedBigPanel : WQSnappedPanel
{
    private const float Lead = 2.5f;

    private float before, lead;

    /// <summary>A page doesn't glide on: a quick swipe would carry it far beyond its place.</summary>
    protected override bool IsMoved => Panel.IsRunning && Pointer.IsDown;

    public override void Update()
    {
        if (Panel.content.Alive() is { } content)
        {
            // The selection runs ahead of the finger, by an eighth of the screen at most.
            var moved = content.LocalPosition.X - before;
            before = content.LocalPosition.X;
            if (IsMoved)
                lead = Math.Clamp(lead + moved * Lead, -Screen.UnitWidth / 8f, Screen.UnitWidth / 8f);
            else if (SelectedItem.Alive() is { } selected)
                // Once the finger has left, the selected page stays selected. Otherwise, the next one would soon be nearer, and so on to the last.
                lead = -DistanceOf(selected);
        }
        base.Update();
    }

    protected override float PickDistance(SceneObject item) => base.PickDistance(item) + lead;
}
