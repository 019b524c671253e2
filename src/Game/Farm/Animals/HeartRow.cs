namespace Shopvane;

/// <summary>A row of hearts. The red ones count how often a small animal was stroked.</summary>
public sealed class HeartRow : Component
{
    /// <summary>The first one; the others are copies of it.</summary>
    public Sprite heart;

    public float distance = 34f;

    private readonly List<Sprite> hearts = [];

    public void Show(int full, int all)
    {
        if (hearts.Count == 0)
            hearts.Add(heart);
        while (hearts.Count < all)
        {
            var next = Instantiate(heart, Owner);
            next.Owner.LocalPosition += new Vector3(distance * hearts.Count, 0f, 0f);
            hearts.Add(next);
        }
        for (var i = 0; i < hearts.Count; i++)
        {
            hearts[i].Owner.Active = i < all;
            (hearts[i].gray, hearts[i].Alpha) = i < full ? (false, 1f) : (true, 0.45f);
        }
    }
}
