namespace Shopvane;

/// <summary>The faces of friends who have helped something to grow, one after the other: the card turns round for each.</summary>
public class FriendGiftingHUDCard : Component
{
    private const float HalfTurnSeconds = 0.25f, LookSeconds = 2f, Edge = 0.01f;

    public Sprite face;

    private IReadOnlyList<int> shown = [];
    private Routine? turning;

    /// <param name="faces">The faces of the helpers, in the order in which they came.</param>
    public void Setup(IEnumerable<int> faces)
    {
        shown = [.. faces.Distinct()];
        IconManager.Show(shown.FirstOrDefault(), face);
        if (shown.Count > 1)
            turning ??= StartRoutine(Turn());
    }

    private IEnumerator Turn()
    {
        var card = face.Owner;
        var wide = card.LocalScale;
        for (var i = 1; ; i++)
        {
            yield return Wait.Seconds(LookSeconds);
            Tween.Scale(card, wide with { X = wide.X * Edge }, HalfTurnSeconds);
            yield return Wait.Seconds(HalfTurnSeconds);
            IconManager.Show(shown[i % shown.Count], face);
            Tween.Scale(card, wide, HalfTurnSeconds);
            yield return Wait.Seconds(HalfTurnSeconds);
        }
    }
}
