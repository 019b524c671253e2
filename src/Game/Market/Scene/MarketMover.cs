namespace Shopvane;

/// <summary>
/// Walks or drives through the market in fixed steps. Screens show more pictures than there are steps, so each step is shown bit by bit until the next
/// one. Otherwise everybody would seem to tremble.
/// </summary>
public abstract class MarketMover : Component
{
    private Vector3 step, notShown;

    /// <summary>The speed, in UI units per second.</summary>
    public float speed = 20f;

    public override void FixedUpdate()
    {
        Owner.LocalPosition += notShown;
        step = notShown = Vector3.Zero;
    }

    public override void Update()
    {
        var left = step * (1f - Clock.FixedShare);
        Owner.LocalPosition += notShown - left;
        notShown = left;
    }

    /// <summary>Moves straight towards a place, for one fixed step.</summary>
    internal void StepTowards(Vector3 place)
    {
        var way = place - Owner.LocalPosition;
        var distance = way.Length();
        if (distance == 0f)
            return;
        step = way / distance * (Clock.FixedDelta * speed);
        Owner.LocalPosition += step;
    }
}
