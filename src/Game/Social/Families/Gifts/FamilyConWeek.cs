namespace QXFamily;

/// <summary>A chest of the week, which opens when the player has done enough for the family.</summary>
public class FamilyConWeek : Component
{
    private static readonly string[] Looks = ["chest-wood", "chest-wood", "chest-silver", "chest-silver", "chest-gold"];

    /// <summary>The number of the chest, beginning with 1.</summary>
    public int level;

    public Sprite chest;
    public Label needs;
    public SceneObject shine, stamp;
    public WQTooltip? TooltipPrefab;

    public void Show()
    {
        var isTaken = FamilyGifts.IsWeekTaken(level);
        chest.SpriteName = Looks[level - 1] + (isTaken ? "-open" : "-closed");
        needs.Text = $"{level * FamilyGifts.SharePerTier}";
        shine.Active = FamilyGifts.CanTakeWeek(level);
        stamp.Active = isTaken;
    }

    /// <summary>Opens the chest, or tells what is in it.</summary>
    [Callable]
    public void OnCollect()
    {
        if (FamilyGifts.IsWeekTaken(level))
            MarketTools.Notice("week_gift_taken");
        else if (FamilyGifts.TakeWeek(level) is { } gift)
        {
            FamilyGifts.Give(gift, chest.Owner);
            GetInParents<FamilyWelfarerContent>()?.Show();
        }
        else if (FamilyConfManager.GetGift(FamilyGiftType.ConWeekGift, level: level)?.Goods is { } items)
            WQTooltip.AddTooltip(chest.Owner, TooltipPrefab, Currency.Words(items));
    }
}
