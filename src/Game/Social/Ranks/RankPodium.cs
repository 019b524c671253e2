using QXFamily;

namespace Shopvane;

/// <summary>The first three of a list, on their steps.</summary>
public class RankPodium : Component
{
    private static readonly string[] Joy = ["cheer", "wave", "celebrate"];

    /// <summary>Where the feet of the first, second and third are.</summary>
    public SceneObject[] places = [];

    public FamilyCrest[] crests = [];

    /// <summary>The players whose figures are wanted now. An answer about others comes too late.</summary>
    private IReadOnlyList<PlayerRank> shown = [];

    public void Clear() => Show((IReadOnlyList<PlayerRank>)[]);

    public void Show(IReadOnlyList<PlayerRank> best)
    {
        shown = best;
        ShowCrests([]);
        for (var i = 0; i < places.Length; i++)
        {
            QXItemModeMove.Place(places[i], null);
            if (i >= best.Count)
                continue;
            var place = i;
            if (best[i].playerId == SocialNet.UserID)
                Cheer(place, QXItemModeMove.Place(places[place], "prefabs/characters/Player"));
            else
                RankedPlayers.Find(best[i].playerId, found =>
                {
                    if (this != null && shown == best)
                        Cheer(place, IconManager.PlaceFigure(places[place], found.face));
                });
        }
    }

    public void Show(IReadOnlyList<FamilyRank> best)
    {
        Clear();
        ShowCrests(best);
    }

    private void ShowCrests(IReadOnlyList<FamilyRank> best)
    {
        for (var i = 0; i < crests.Length; i++)
        {
            crests[i].Owner.Active = i < best.Count;
            if (i < best.Count)
                crests[i].Show(best[i].familyName);
        }
    }

    private static void Cheer(int place, SceneObject? figure) => figure.Alive()?.GetInChildren<Figure>()?.Animation.CrossFade(Joy[place]);
}
