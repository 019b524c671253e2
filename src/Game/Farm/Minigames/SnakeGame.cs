using System.Numerics;

namespace Shopvane;

/// <summary>
/// The snake in the meadow. It creeps on by itself, and turns with the arrow keys or towards a tap. Each apple makes it longer and a little faster,
/// until it meets the fence or itself.
/// </summary>
public sealed class SnakeGame : Component
{
    private const int Columns = 15, Rows = 8, FirstLength = 3, MostTurnsAhead = 2;

    private const float FieldSize = 50f;

    /// <summary>How long the snake needs for a field: at first, with each further apple, and at least.</summary>
    private const float FirstSeconds = 0.24f, SecondsLessEach = 0.004f, LeastSeconds = 0.11f;

    private const string Record = "SnakeRecord";

    private static readonly (Key Arrow, Key Letter, Vector2 Way)[] WaysOfKeys =
    [
        (Key.Up, Key.W, Vector2.UnitY), (Key.Down, Key.S, -Vector2.UnitY), (Key.Left, Key.A, -Vector2.UnitX), (Key.Right, Key.D, Vector2.UnitX),
    ];

    /// <summary>The fields below the snake, from the head to the tail, and the one that the tail is leaving.</summary>
    private readonly List<Vector2> fields = [];

    private readonly List<SceneObject> body = [];
    private readonly Queue<Vector2> turns = [];
    private Vector2 way, appleField;
    private int apples;
    private float onTheWay;
    private bool isCreeping;

    /// <summary>Takes the taps, and holds what lies in the meadow.</summary>
    public SceneObject meadow;

    public SceneObject head, apple;

    /// <summary>The template of the body's parts.</summary>
    public SceneObject part;

    /// <summary>Shown while the snake rests: what the player can do, and the button that begins.</summary>
    public SceneObject rest;

    public Label words, applesLabel, recordLabel;

    private int Length => fields.Count - 1;

    /// <summary>Where the snake will go after all remembered turns.</summary>
    private Vector2 LastWay => turns.LastOrDefault(way);

    public override void Start()
    {
        part.Active = false;
        LieDown();
    }

    public override void Update()
    {
        // The snake waits while something else is open in front of it.
        if (!isCreeping || WQUIManager.Instance?.TopWindow?.Owner != Owner)
            return;
        foreach (var (arrow, letter, turn) in WaysOfKeys)
            if (Keys.WentDown(arrow) || Keys.WentDown(letter))
                Turn(turn);
        if (Pointer.WentDown && Pointer.Touched == meadow && Pointer.PlaceIn(meadow) is { } place)
            TurnTowards(new Vector2(place.X, place.Y));
        onTheWay += Clock.Delta / MathF.Max(LeastSeconds, FirstSeconds - SecondsLessEach * apples);
        for (; isCreeping && onTheWay >= 1f; onTheWay--)
            Creep();
        Draw();
    }

    [Callable]
    public void OnBegin()
    {
        LieDown();
        (isCreeping, rest.Active) = (true, false);
    }

    private void LieDown()
    {
        fields.Clear();
        turns.Clear();
        for (var i = 0; i <= FirstLength; i++)
            fields.Add(new Vector2(FirstLength + 1 - i, 1f));
        (way, onTheWay, apples) = (Vector2.UnitX, 0f, 0);
        ShowApples();
        DropApple();
        Draw();
    }

    /// <summary>Remembers the next turn, and one after it, so that quick players can turn round in two neighbouring fields.</summary>
    private void Turn(Vector2 wanted)
    {
        if (turns.Count < MostTurnsAhead && wanted != LastWay && wanted != -LastWay)
            turns.Enqueue(wanted);
    }

    /// <summary>Turns to the side where a place lies. One straight ahead or behind changes nothing.</summary>
    private void TurnTowards(Vector2 place)
    {
        var there = place - PlaceOf(fields[0]);
        var aside = LastWay.X == 0f ? there with { Y = 0f } : there with { X = 0f };
        if (aside.Length() > FieldSize / 2f)
            Turn(new Vector2(MathF.Sign(aside.X), MathF.Sign(aside.Y)));
    }

    private void Creep()
    {
        if (turns.TryDequeue(out var turn))
            way = turn;
        var next = fields[0] + way;
        var isFence = next is not { X: >= 0 and < Columns, Y: >= 0 and < Rows };
        // The tail makes room in the same moment.
        if (isFence || fields.Take(Length - 1).Contains(next))
        {
            Rest(isFence ? "snake_fence" : "snake_tail");
            return;
        }
        fields.Insert(0, next);
        if (next == appleField)
            Eat();
        else
            fields.RemoveAt(fields.Count - 1);
    }

    private void Eat()
    {
        apples++;
        WQEngineNotifications.RaiseSound("sndFeed");
        if (apples > Prefs.GetInt(Record))
            Prefs.SetInt(Record, apples);
        ShowApples();
        DropApple();
    }

    private void Rest(string reason)
    {
        (isCreeping, rest.Active) = (false, true);
        words.Text = GameText.Of(reason);
        WQEngineNotifications.RaiseSound("sndHitLeaves");
    }

    private void DropApple()
    {
        var free = (from x in Enumerable.Range(0, Columns) from y in Enumerable.Range(0, Rows) select new Vector2(x, y)).Except(fields).ToList();
        // Whoever fills the whole meadow has eaten the last apple.
        appleField = free.Count > 0 ? Rng.Pick(free) : -Vector2.One;
        apple.Active = free.Count > 0;
        apple.LocalPosition = new Vector3(PlaceOf(appleField), 0f);
    }

    private void ShowApples()
    {
        applesLabel.Text = $"{apples}";
        recordLabel.Text = GameText.Of("snake_record", Prefs.GetInt(Record));
    }

    private void Draw()
    {
        while (body.Count < Length - 1)
        {
            body.Add(Instantiate(part, meadow));
            body[^1].Active = true;
        }
        for (var i = 0; i < body.Count; i++)
            body[i].Active = i < Length - 1;
        for (var i = 0; i < Length; i++)
            (i == 0 ? head : body[i - 1]).LocalPosition =
                new Vector3(Vector2.Lerp(PlaceOf(fields[i + 1]), PlaceOf(fields[i]), isCreeping ? onTheWay : 1f), -1f + i * 0.001f);
        head.LocalEuler = new Vector3(0f, 0f, MathF.Atan2(-way.X, way.Y) * 180f / MathF.PI);
    }

    private static Vector2 PlaceOf(Vector2 field) => (field - new Vector2(Columns - 1, Rows - 1) / 2f) * FieldSize;
}
