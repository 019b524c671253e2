namespace Shopvane;

/// <summary>The striped awning inside the upper rim of windows that sell something. It has as many stripes as its width has room for.</summary>
public class Awning : Component
{
    private const float Pair = 50f, LastStripe = 25f, Height = 44f;

    /// <summary>The width of the awning, in UI units.</summary>
    public float width;

    /// <summary>How the names of its pictures begin, and the art kit that has them.</summary>
    public string look = "awning", kit = "ui";

    public override void Awake()
    {
        var pairs = (int)MathF.Round((width - LastStripe) / Pair);
        var stretch = width / (pairs * Pair + LastStripe);
        for (var i = 0; i < pairs; i++)
            Hang(i == 0 ? "-left" : "-middle", i * Pair, Pair);
        Hang("-right", pairs * Pair, LastStripe);

        void Hang(string picture, float from, float length)
        {
            var stripe = new SceneObject("Stripe", Owner);
            stripe.LocalPosition = new Vector3((from + length / 2f) * stretch - width / 2f, 0f, 0f);
            stripe.Add<Sprite>().SetSprite(look + picture, isPixelPerfect: false, preferredAtlasName: kit);
            stripe.LocalScale = new Vector3(length * stretch, Height, 1f);
        }
    }
}
