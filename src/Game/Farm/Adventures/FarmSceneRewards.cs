namespace Shopvane;

/// <summary>What a team may find. Each hero changes the chances, and some things are only found by certain heroes.</summary>
public class FarmSceneRewards : Component
{
    public Grid cells;

    /// <summary>How many rewards there is room for.</summary>
    public int most = 8;

    /// <summary>The frame around the rewards. The template draws it for as many as there is room for.</summary>
    public SceneObject? frame;

    private RuinBehavior site;
    private float fullHeight;

    private IEnumerable<FarmSceneRewardCell> All => cells.Owner.Children.ToList().Skip(1).Select(static cell => cell.Get<FarmSceneRewardCell>()!);

    public void Setup(RuinBehavior ruin)
    {
        site = ruin;
        cells.Fill<FarmSceneRewardCell, string>(
            ruin.GetPotentialRewards().Where(static id => ItemManager.Instance?.GetItem(id) is not null),
            static (cell, id) => cell.Setup(ItemManager.Instance!.GetItem(id)!));
    }

    /// <param name="atOnce">Sets the bars at once instead of letting them glide.</param>
    public void ShowFor(List<string> heroes, bool atOnce = false)
    {
        var (loot, table) = (LootTableManager.Instance!, site.LootTableId);
        var shown = 0;
        foreach (var cell in All)
        {
            var chance = Math.Min(loot.GetDropRateRequired(table, cell.Item.id, heroes), 1f);
            var isShown = shown < most && (chance > 0f || !loot.IsEasterEgg(table, cell.Item.id));
            cell.Owner.Active = isShown;
            shown += isShown ? 1 : 0;
            cell.Show(chance, chance >= 1f ? loot.GetAmount(table, cell.Item.id, heroes) : 0, atOnce);
        }
        cells.Reposition();
        FitFrame();
    }

    /// <summary>Fits the frame to the rewards that are shown. Its upper edge stays where it is.</summary>
    private void FitFrame()
    {
        if (frame == null)
            return;
        if (fullHeight == 0f)
            fullHeight = frame.LocalScale.Y;
        var free = most / cells.perLine * cells.cell.Y - cells.ContentSize.Y;
        frame.LocalScale = frame.LocalScale with { Y = fullHeight - free };
        frame.LocalPosition = frame.LocalPosition with { Y = free / 2f };
    }
}
