/*
 * Turns one touch into calls on the nearest cell. OnPress picks the cell when the touch begins and
 * keeps it for the release. Update times the press and reports a hold once, and a release after a
 * hold or a drag brings no click.
 */
namespace Shopvane;

/// <summary>One touch area over a grid: it passes presses, holds and clicks on to the cell under the finger.</summary>
public class WQTouchGrid : Component
{
    private const float _threshold = 0.2f;

    /// <summary>The parent of the cells.</summary>
    public SceneObject? Grid;

    private SceneObject? _selected;
    private float _held;
    private bool _drag, _mouseDown;

    private WQTouchGridCell? Selected => _selected == null ? null : _selected.Get<WQTouchGridCell>();

    [Callable]
    public void OnDrag(Vector2 delta) => _drag = true;

    [Callable]
    public void OnPress(bool pressed)
    {
        if (pressed)
        {
            _selected = Nearest(Pointer.TouchPoint);
            Selected?.OnPress(true);
            _mouseDown = true;
            return;
        }
        if (Selected is { } cell)
        {
            cell.OnPress(false);
            // Without a drag, a press of 0.1 ends in a click, while one of 0.25 has already had
            // OnHeld instead.
            if (!_drag && _held < _threshold)
                cell.OnClick();
        }
        _mouseDown = _drag = false;
    }

    public override void Update()
    {
        if (!_mouseDown)
        {
            _held = 0f;
            return;
        }
        if (_held >= _threshold)
            return;
        _held += Clock.Delta;
        if (_held >= _threshold)
            Selected?.OnHeld();
    }

    private SceneObject? Nearest(Vector3 point)
    {
        SceneObject? best = null;
        var smallest = float.MaxValue;
        if (Grid == null)
            return null;
        foreach (var child in Grid.Children)
        {
            // Measured in the cell's own space and without a limit, so a touch beside all cells
            // still gets the nearest one. Of equally near cells the first wins.
            var distance = child.ToLocal(point).LengthSquared();
            if (distance < smallest)
                (best, smallest) = (child, distance);
        }
        return best;
    }
}
