namespace Shopvane;

/// <summary>A coin in the companions' dialog. It falls in on an arc, glints now and then, and waits to be swept up.</summary>
public class GrooveCoin : Component
{
    private const string itemName = "coin";
    private const float GrowSeconds = 1f, GlintSeconds = 0.15f, ShortestRest = 4f;

    /// <summary>Holds the picture, which is still flying while the coin itself already lies in its place.</summary>
    public SceneObject spriteParent;

    [Runtime] public GrooveCoinData data = new();

    private JueseUpDialog dialog = null!;
    private Vector3? from;

    /// <param name="dialog">The dialog in which it lies.</param>
    /// <param name="data">The coin's saved data.</param>
    /// <param name="from">Where it falls from, in the world; null for a coin that lies there already.</param>
    public void Setup(JueseUpDialog dialog, GrooveCoinData data, Vector3? from)
    {
        (this.dialog, this.data, this.from) = (dialog, data, from);
        Owner.LocalPosition = data.pos;
    }

    public override void Start() => StartRoutine(from is { } start ? Fall(start) : playBreathAni());

    /// <summary>Pays one coin, once.</summary>
    public void Collect()
    {
        if (JueseDataManager.instance?.GrooveCoinList.Remove(data) == true)
        {
            WalkPet.DooberReward(itemName, 1, Owner.Position);
            WQGameManager.RequestSaveUserBlob();
        }
        Destroy(Owner);
    }

    /// <summary>The height of a thrown thing at x. Its arc starts and ends at two points, and rises to a top above both.</summary>
    public static float ArcHeight(Vector2 start, Vector2 end, float top, float x)
    {
        var k = Math.Sqrt((start.Y - top) / (end.Y - top));
        var middle = (start.X - k * end.X) / (1 - k);
        // If both ends are at the same height, that middle doesn't exist.
        if (!((middle - start.X) * (middle - end.X) < 0))
            middle = (start.X + k * end.X) / (1 + k);
        return (float)(top + Math.Pow(x - middle, 2) * (start.Y - top) / Math.Pow(start.X - middle, 2));
    }

    private IEnumerator Fall(Vector3 start)
    {
        var (rest, size) = (spriteParent.Position, spriteParent.LocalScale);
        spriteParent.Position = start = start with { Z = rest.Z };
        spriteParent.LocalScale = Vector3.Zero;
        Tween.Scale(spriteParent, size, GrowSeconds).With(Ease.OutElastic).InRealTime();
        yield return Wait.RealSeconds(GrowSeconds);
        var top = MathF.Max(start.Y, rest.Y) + dialog.flyOffsetY * Owner.WorldScale.Y;
        for (var way = 0f; way < 1f; way += Clock.UnscaledDelta * dialog.flySpeed)
        {
            var x = Maths.Lerp(start.X, rest.X, way);
            spriteParent.Position = new Vector3(x, ArcHeight(new(start.X, start.Y), new(rest.X, rest.Y), top, x), rest.Z);
            yield return null;
        }
        spriteParent.Position = rest;
        yield return playBreathAni();
    }

    private IEnumerator playBreathAni()
    {
        var size = spriteParent.LocalScale;
        while (true)
        {
            yield return Wait.RealSeconds(Rng.Range(ShortestRest, ShortestRest * (JueseDataManager.instance?.GrooveCoinList.Count ?? 0) + 2f * ShortestRest));
            Tween.Scale(spriteParent, size with { X = 0f }, GlintSeconds).InRealTime().Then(() => Tween.Scale(spriteParent, size, GlintSeconds).InRealTime());
        }
    }
}
