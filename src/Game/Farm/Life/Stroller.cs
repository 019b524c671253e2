namespace Shopvane;

/// <summary>A person or an animal of the farm that walks a little, stops, looks around and walks on, near its place.</summary>
public class Stroller : Component
{
    /// <summary>How far it goes from where it began, to each side and to the front and back.</summary>
    public Vector2 room = new(60f, 30f);

    /// <summary>In world units a second.</summary>
    public float speed = 22f;

    /// <summary>Seconds that it rests, at least and at most.</summary>
    public Vector2 rest = new(2f, 7f);

    public string walkClip = "walk";
    public string restClip = "idle";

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
        isWalking = false;
        restLeft = Rng.Range(rest.X, rest.Y);
        Get<Figure>()?.Animation.CrossFade(restClip);
    }

    /// <summary>Stops where it is for a while.</summary>
    public void Rest(float seconds)
    {
        (isWalking, restLeft) = (false, seconds);
        Get<Figure>()?.Animation.CrossFade(restClip);
    }

    private void Go()
    {
        target = home + new Vector3(Rng.Range(-room.X, room.X), 0f, Rng.Range(-room.Y, room.Y));
        var way = target - Owner.LocalPosition;
        isWalking = true;
        Owner.LocalEuler = new Vector3(0f, MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees, 0f);
        Get<Figure>()?.Animation.CrossFade(walkClip);
    }
}
