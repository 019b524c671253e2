namespace Shopvane;

/// <summary>The dots along which a ticket is torn off.</summary>
public sealed class TearLine : Component
{
    private const float Dot = 14f, Height = 6f;

    /// <summary>The length in UI units.</summary>
    public float width;

    public override void Awake()
    {
        for (var x = (Dot - width) / 2f; x < width / 2f; x += Dot)
        {
            var dot = new SceneObject("Dot", Owner) { LocalPosition = new Vector3(x, 0f, 0f) };
            dot.Add<Sprite>().SetSprite("raffle-dots", isPixelPerfect: false, preferredAtlasName: "event-screens");
            dot.LocalScale = new Vector3(Dot, Height, 1f);
        }
    }
}
