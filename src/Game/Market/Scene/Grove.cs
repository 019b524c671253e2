namespace Shopvane;

/// <summary>Plants trees, or other things, over an area from its lower left corner. They look the same each time.</summary>
public class Grove : Component
{
    public Vector2 size;
    public string kit = "fluent";

    /// <summary>Each tree shows one of these, at random.</summary>
    public string[] pictures = ["1f333", "1f333", "1f332"];

    /// <summary>The distance between two trees in a row, and between two rows. Every other row is shifted by half a distance.</summary>
    public Vector2 gap = new(96f, 58f);

    /// <summary>How far a tree may stand from its regular place, in each direction.</summary>
    public Vector2 stray = new(26f, 14f);

    /// <summary>The smallest and the largest width of a tree; 0 takes the width of the picture.</summary>
    public Vector2 width = new(84f, 118f);

    public override void Awake()
    {
        if (Assets.Load<Atlas>(kit) is not { } atlas)
            return;
        var chance = new Random((int)size.X);
        var shift = 0f;
        for (var y = 0f; y < size.Y; y += gap.Y, shift = gap.X / 2f - shift)
        {
            // A row is a single object: a forest of separate trees would cost more than the market in front of it.
            var row = new SceneObject("Row", Owner) { LocalPosition = new Vector3(0f, y, 0f) };
            row.Add<Stands>();
            var trees = row.Add<GroveRow>();
            for (var x = shift; x < size.X; x += gap.X)
                if (atlas[pictures[chance.Next(pictures.Length)]] is { } picture)
                {
                    var place = new Vector2(x + Between(-stray.X, stray.X), Between(-stray.Y, stray.Y));
                    trees.Plant(picture, atlas[picture.Name + Prop.Snow], place, Between(width.X, width.Y));
                }
        }

        float Between(float from, float to) => from + (to - from) * chance.NextSingle();
    }
}
