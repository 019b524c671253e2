namespace QXFamily;

/// <summary>A line of the chat that flies over the hall, from right to left.</summary>
public class FamilyChatDanmu : Component
{
    private const float Margin = 40f;

    private const int LinesAboveOneAnother = 4;

    private static readonly Color[] TextColors = [Color.Parse("#FFE58A"), Color.Parse("#BFF0FF"), Color.Parse("#FFD0E2"), Color.White];

    public Label lable;
    public Sprite sprite;

    /// <summary>Half of the way, the height of the highest line, and the distance between two lines.</summary>
    public float reach = 463f, top = 62f, line = 42f;

    public float minSpeed = 100f, maxSpeed = 200f;

    private float speed, half;

    /// <param name="taken">The heights at which other lines are flying now.</param>
    public void Begin(string text, IEnumerable<float> taken)
    {
        Owner.Active = true;
        (lable.Text, lable.color) = (text, Rng.Pick(TextColors));
        half = lable.PrintedSize.X / 2f + Margin / 2f;
        sprite.Owner.LocalScale = sprite.Owner.LocalScale with { X = 2f * half };
        var all = Enumerable.Range(0, LinesAboveOneAnother).Select(place => top - place * line).ToList();
        var free = all.Except(taken).ToList();
        Owner.LocalPosition = new Vector3(reach + half, Rng.Pick(free.Count > 0 ? free : all), Owner.LocalPosition.Z);
        speed = Rng.Range(minSpeed, maxSpeed);
    }

    public override void Update()
    {
        Owner.LocalPosition -= new Vector3(speed * Clock.Delta, 0f, 0f);
        if (Owner.LocalPosition.X < -reach - half)
            Owner.Active = false;
    }
}
