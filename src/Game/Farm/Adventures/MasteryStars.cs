namespace Shopvane;

/// <summary>The stars of a prized animal; the next one fills from the left.</summary>
public class MasteryStars : Component
{
    public Sprite[] stars = [];

    /// <summary>The points towards the next star, where there is room for them.</summary>
    public Label? amount;

    public void Show(RuinBehavior site, int points)
    {
        var level = site.LevelFor(points);
        foreach (var (i, star) in stars.Index())
            star.fill = i < level ? 1f : i == level ? site.GetMasteryProgressToNextLevel(points) : 0f;
        var span = site.GetMasteryPointsToNextLevel(points, out var into);
        amount.Write(span > 0 ? $"{into}/{span}" : "");
    }
}
