using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Endless ground of pictures whose edges fit together, in a random mix that is always the same. Only the visible part is drawn.</summary>
public class GroundTiles : Renderer
{
    private const int MostAcross = 200;

    public string kit = "farm";
    public string[] sprites = [];

    /// <summary>How often each picture appears, relative to the others.</summary>
    public int[] shares = [];

    /// <summary>The size of one picture in the world.</summary>
    public float size = 4f;

    private readonly KeptQuads kept = new();
    private (string[] Names, AtlasSprite?[] Found) pictures = ([], []);

    protected internal override void Draw(DrawList list)
    {
        if (Camera.Main is not { } camera || sprites.Length == 0)
            return;
        if (!ReferenceEquals(pictures.Names, sprites))
        {
            pictures = (sprites, Array.ConvertAll(sprites, s => Assets.Load<Atlas>(kit)?[s]));
            kept.Forget();
        }
        var state = list.StateFor(color);
        if (kept.TryRepeat(list, state))
            return;
        var first = list.BeginRun();
        var (min, max) = Seen(camera);
        Span<Vector3> corners = stackalloc Vector3[4];
        for (var x = min.X; x <= max.X; x++)
            for (var z = min.Z; z <= max.Z; z++)
            {
                if (pictures.Found[Pick((int)x, (int)z)] is not { } picture)
                    continue;
                var (left, right, near, far) = (x * size, (x + 1) * size, z * size, (z + 1) * size);
                corners[0] = new(left, 0f, far);
                corners[1] = new(right, 0f, far);
                corners[2] = new(right, 0f, near);
                corners[3] = new(left, 0f, near);
                list.Quad(picture.Texture, corners, Rect.Whole, color);
            }
        kept.Keep(list, first, state);
    }

    /// <summary>The range of columns and rows that are visible.</summary>
    private (Vector3 Min, Vector3 Max) Seen(Camera camera)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = 0; i < 4; i++)
        {
            var ray = camera.ScreenToRay(new Vector2((i & 1) * Screen.Width, (i >> 1) * Screen.Height));
            // A ray above the horizon never meets the ground; the far edge of the view will do.
            var distance = ray.Direction.Y < -0.01f ? MathF.Min(camera.far, (Owner.Position.Y - ray.Origin.Y) / ray.Direction.Y) : camera.far;
            var point = Owner.ToLocal(ray.At(distance)) / size;
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        }
        min = Round(min);
        return (min, Vector3.Min(Round(max), min + new Vector3(MostAcross)));

        static Vector3 Round(Vector3 v) => new(MathF.Floor(v.X), 0f, MathF.Floor(v.Z));
    }

    private int Pick(int x, int z)
    {
        if (shares.Length < sprites.Length)
            return 0;
        var all = 0;
        foreach (var share in shares)
            all += share;
        var hash = (uint)(x * 374761393 + z * 668265263);
        hash = (hash ^ hash >> 13) * 1274126177;
        var left = (int)((hash ^ hash >> 16) % (uint)Math.Max(1, all));
        for (var i = 0; i < shares.Length; i++)
            if ((left -= shares[i]) < 0)
                return i;
        return 0;
    }
}
