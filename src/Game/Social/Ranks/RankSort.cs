namespace Shopvane;

/// <summary>Brings the tabs that matter most to the front; the others keep their order.</summary>
public class RankSort : Component
{
    public Grid tabs;

    public List<RankBonusTip> All => tabs.Owner.GetAllInChildren<RankBonusTip>(includeInactive: true);

    public void Sort(params ReadOnlySpan<RankType> first)
    {
        for (var i = first.Length - 1; i >= 0; i--)
            if (Find(first[i]) is { } tab)
                tab.Owner.SiblingIndex = 0;
        tabs.Reposition();
    }

    public RankBonusTip? Find(RankType type) => All.Find(tab => tab.type == type);
}
