namespace Shopvane;

/// <summary>A person or an animal of the farm that walks a little, stops, looks around and walks on, near its place.</summary>
public class Stroller : Component
{
    private const string WalkClip = "walk", RestClip = "idle";

    /// <summary>How far it walks from where it began, to each side and to the front and back.</summary>
    public Vector2 room = new(60f, 30f);

    /// <summary>How fast it walks, in world units per second.</summary>
    public float speed = 22f;

    /// <summary>Seconds that it rests, at least and at most.</summary>
    public Vector2 rest = new(2f, 7f);

    /// <summary>Whether it walks round what the player has built.</summary>
    public bool findsItsWay;

    /// <summary>The corners on the way to the goal, the next one first.</summary>
    private readonly Queue<Vector3> way = new();

    private Vector3 home, target;
    private float restLeft;
    private bool isWalking;

    public override void Start()
    {
        home = target = Owner.LocalPosition;
        restLeft = Rng.Range(0f, rest.Y);
    }

    public override void Update()
    {
        if (!isWalking)
        {
            restLeft -= Clock.Delta;
            if (restLeft <= 0f)
                Go();
            return;
        }
        Owner.LocalPosition = Maths.MoveTowards(Owner.LocalPosition, target, speed * Clock.Delta);
        if (Owner.LocalPosition != target)
            return;
        if (way.TryDequeue(out var corner))
        {
            Face(corner);
            return;
        }
        isWalking = false;
        restLeft = Rng.Range(rest.X, rest.Y);
        GetInChildren<Figure>()?.Animation.CrossFade(RestClip);
    }

    /// <summary>Stops where it is for a while.</summary>
    public void Rest(float seconds)
    {
        way.Clear();
        (isWalking, restLeft) = (false, seconds);
        GetInChildren<Figure>()?.Animation.CrossFade(RestClip);
    }

    private void Go()
    {
        way.Clear();
        var goal = home + new Vector3(Rng.Range(-room.X, room.X), 0f, Rng.Range(-room.Y, room.Y));
        if (findsItsWay && !PlanWay(goal))
        {
            restLeft = rest.X;
            return;
        }
        isWalking = true;
        Face(way.TryDequeue(out var corner) ? corner : goal);
        GetInChildren<Figure>()?.Animation.CrossFade(WalkClip);
    }

    private void Face(Vector3 next)
    {
        target = next;
        var step = target - Owner.LocalPosition;
        Owner.LocalEuler = new Vector3(0f, MathF.Atan2(step.X, step.Z) * Maths.RadiansToDegrees, 0f);
    }

    /// <summary>Plans the way to the goal. False when something stands on the goal, or all around.</summary>
    private bool PlanWay(Vector3 goal)
    {
        if (WalkableAreaController.Instance is not { IsReady: true } ground || ground.IsOpen(Owner.LocalPosition, goal))
            return true;
        if (!ground.IsOpen(goal, goal) || ground.SearchPath(Owner.LocalPosition, goal) is not { } path)
            return false;
        for (var i = path.Length - 1; i >= 0; i--)
            way.Enqueue(path[i]);
        way.Enqueue(goal);
        return true;
    }
}
