namespace Shopvane;

/// <summary>One of the nine bonus cards of a new level.</summary>
public class LevelupRewardCardGroupItem : FlipCard
{
    [Callable]
    public void OnMagicCardRecordItemClick() => GetInParents<LevelupBounsDialog>()?.Touch(this);
}
