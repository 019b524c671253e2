/*
 * Moves one animal and animates its picture, with two loops sharing the current direction. A
 * routine picks a way or a rest every few seconds, while the frame update carries the animal along
 * that way, turns it at the fence and then hops or breathes the picture. The last walked direction
 * is kept apart from the current one, because a resting animal still faces that way and its next
 * walk depends on it. Setup has to come before the first update, which reads the animal.
 */
namespace Shopvane;

/// <summary>Lets a small animal stroll about its field. It hops as it goes, and only turns straight back at the fence.</summary>
public sealed class ZaziZazuAnimalsBehaivor : Component
{
    private const float HopHeight = 14f, HopSeconds = 0.5f, BreathSeconds = 1.6f, MunchSeconds = 0.4f, CarriedDepth = -6f;
    private const int RestPercent = 70;

    /// <summary>How fast the animal walks, in the interface's world units per second.</summary>
    public float speed = 0.008f;

    private ZaziZazuAnimals animalObj = null!;
    private AnimalDirection preDirection, direction;
    private float time;

    /// <summary>
    /// Runs again when the animal becomes another kind, so the picture is redrawn from the new
    /// kind's sprites.
    /// </summary>
    public void Setup(ZaziZazuAnimals animal)
    {
        animalObj = animal;
        ChangeDirectionSprite();
    }

    public override void Start() => StartRoutine(ChooseWays());

    public override void Update()
    {
        // A busy animal gets a step of zero: it stays in place but keeps its direction.
        var step = animalObj.IsBusy ? 0f : speed * Clock.Delta;
        if (!IsInPen(Owner.Position) && direction != AnimalDirection.Idle)
        {
            // Takes back the step that crossed the fence; the step below then leads inward, so the
            // next frame is less likely to find the animal outside and turn it again.
            Owner.Position -= Way(direction) * step;
            direction = preDirection = Opposite(direction);
            ChangeDirectionSprite();
        }
        Owner.Position += Way(direction) * step;
        // Depth follows height: in the field, y from -350 to 140 gives -3.5 to 1.4, so the carried
        // depth of -6 stays below every standing animal's.
        Owner.LocalPosition = Owner.LocalPosition with { Z = animalObj.isDraged ? CarriedDepth : Owner.LocalPosition.Y * 0.01f };
        Move();
    }

    private static bool IsInPen(Vector3 place)
    {
        // The same rhombus as in IsInScreen, at 1/350 of its numbers. For example, (0.4, 0.3) is
        // inside, but (0.8, 0.3) gives 0.4 + 0.3 = 0.7 and is outside.
        var half = place.X / 2.0;
        return half - place.Y is >= -0.6 and <= 1.0 && half + place.Y is >= -1.0 and <= 0.6 && place.Y <= 0.4;
    }

    /// <summary>Lets a walking animal hop and squat as it lands, a standing one breathe, and a busy one munch. An egg lies still.</summary>
    private void Move()
    {
        if (animalObj.Kind.IsEgg)
            return;
        time += Clock.Delta;
        // The sprite's parent is animated, since the bubbles' height is computed from the sprite's
        // own scale.
        var picture = animalObj.sprite.Owner.Parent!;
        if (animalObj.IsBusy || direction == AnimalDirection.Idle)
        {
            var (depth, seconds) = animalObj.IsBusy ? (0.05f, MunchSeconds) : (0.02f, BreathSeconds);
            // A rest can begin in mid-hop, so the picture is put back on the ground.
            picture.LocalPosition = Vector3.Zero;
            picture.LocalScale = new Vector3(1f, 1f + depth * MathF.Sin(time * MathF.Tau / seconds), 1f);
            return;
        }
        var height = MathF.Abs(MathF.Sin(time * MathF.PI / HopSeconds));
        picture.LocalPosition = new Vector3(0f, height * HopHeight, 0f);
        // Squashed to 0.92 on the ground and at full size from a third of the hop's height; at 0.2
        // it is 0.968.
        picture.LocalScale = new Vector3(1f, 0.92f + 0.08f * MathF.Min(1f, height * 3f), 1f);
    }

    private IEnumerator ChooseWays()
    {
        while (true)
        {
            // A walk is always followed by a rest. From a rest, about 30% of rolls reach the
            // choice below, where one entry in four is another rest.
            if (Lessons.IsFTUEActive() || direction != AnimalDirection.Idle || Rng.Range(0, 100) < RestPercent)
                direction = AnimalDirection.Idle;
            else
                direction = Rng.Pick(Choices(preDirection));
            ChangeDirectionSprite();
            if (direction != AnimalDirection.Idle)
                preDirection = direction;
            yield return Wait.Seconds(direction == AnimalDirection.Idle ? Rng.Range(4, 6) : Rng.Range(2, 5));
        }
    }

    private void ChangeDirectionSprite()
    {
        var (kind, seen) = (animalObj.Kind, direction == AnimalDirection.Idle ? preDirection : direction);
        var isAway = seen is AnimalDirection.LeftUp or AnimalDirection.RightUp;
        var pictures = direction == AnimalDirection.Idle ? isAway ? kind.backidle : kind.forwardidle : isAway ? kind.back : kind.forward;
        var sprite = animalObj.sprite;
        (sprite.AtlasName, sprite.SpriteName) = (kind.atlas, Rng.Pick(pictures));
        sprite.MakeNativeSize();
        // At rest the mirroring is left alone, so the animal keeps facing the side it walked to.
        if (direction != AnimalDirection.Idle)
            sprite.mirrored = direction is AnimalDirection.RightUp or AnimalDirection.RightDown;
    }

    /// <summary>
    /// Diagonals aren't normalised: speed counts per axis, and the path covered is about 1.4 times
    /// as long.
    /// </summary>
    private static Vector3 Way(AnimalDirection direction) => direction switch
    {
        AnimalDirection.LeftUp => new Vector3(-1f, 1f, 0f),
        AnimalDirection.LeftDown => new Vector3(-1f, -1f, 0f),
        AnimalDirection.RightUp => new Vector3(1f, 1f, 0f),
        AnimalDirection.RightDown => new Vector3(1f, -1f, 0f),
        _ => Vector3.Zero,
    };

    private static AnimalDirection Opposite(AnimalDirection direction) => direction switch
    {
        AnimalDirection.LeftUp => AnimalDirection.RightDown,
        AnimalDirection.LeftDown => AnimalDirection.RightUp,
        AnimalDirection.RightUp => AnimalDirection.LeftDown,
        _ => AnimalDirection.LeftUp,
    };

    /// <summary>
    /// Each walking list leaves out the opposite way.
    /// </summary>
    private static AnimalDirection[] Choices(AnimalDirection last) => last switch
    {
        AnimalDirection.LeftUp => [AnimalDirection.LeftUp, AnimalDirection.LeftDown, AnimalDirection.RightUp, AnimalDirection.Idle],
        AnimalDirection.LeftDown => [AnimalDirection.LeftUp, AnimalDirection.LeftDown, AnimalDirection.RightDown, AnimalDirection.Idle],
        AnimalDirection.RightUp => [AnimalDirection.LeftUp, AnimalDirection.RightUp, AnimalDirection.RightDown, AnimalDirection.Idle],
        AnimalDirection.RightDown => [AnimalDirection.LeftDown, AnimalDirection.RightUp, AnimalDirection.RightDown, AnimalDirection.Idle],
        _ => [AnimalDirection.Idle, AnimalDirection.LeftUp, AnimalDirection.LeftDown, AnimalDirection.RightUp],
    };
}
