namespace Shopvane;

/// <summary>Trees, or other things, planted over an area from its lower left corner; always the same ones.</summary>
public class Grove : Component
{
    public Vector2 size;
    public string kit = "fluent";

    /// <summary>One of these at each place.</summary>
    public string[] pictures = ["1f333", "1f333", "1f332"];

    /// <summary>From one to the next in a row, and from row to row; every other row is shifted by half.</summary>
    public Vector2 gap = new(96f, 58f);

    /// <summary>How far each stands from its place in the row.</summary>
    public Vector2 stray = new(26f, 14f);

    /// <summary>The least and the greatest width; 0 takes the picture's own.</summary>
    public Vector2 width = new(84f, 118f);

    public override void Awake()
    {
        var chance = new Random((int)size.X);
        var shift = 0f;
        for (var y = 0f; y < size.Y; y += gap.Y, shift = gap.X / 2f - shift)
            for (var x = shift; x < size.X; x += gap.X)
                Plant(new Vector3(x + Between(-stray.X, stray.X), y + Between(-stray.Y, stray.Y), 0f));

        float Between(float from, float to) => from + (to - from) * chance.NextSingle();

        void Plant(Vector3 place)
        {
            var one = new SceneObject("Planted", Owner) { LocalPosition = place };
            one.Add<Stands>();
            var picture = one.Add<Prop>();
            picture.kit = kit;
            picture.Sprite = pictures[chance.Next(pictures.Length)];
            picture.width = Between(width.X, width.Y);
            if (picture.width > 0f)
                picture.foot = picture.width * 0.06f;
        }
    }
}
