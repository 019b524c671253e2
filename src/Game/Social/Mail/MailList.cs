namespace Shopvane;

/// <summary>A letter, with what lies in it.</summary>
public class MailList : Component
{
    public Label descLabel;

    /// <summary>Side by side: the places for rewards, their pictures and their counts.</summary>
    public SceneObject[] bgSprites = [];
    public Sprite[] rewardSprites = [];
    public Label[] rewardLabel = [];

    /// <summary>Shown between what is asked for and the pay.</summary>
    public SceneObject arrow;

    public Label take;

    private MailListInfo letter = null!;

    public void SetUp(MailListInfo shown)
    {
        letter = shown;
        descLabel.Text = letter.Text;
        var isWish = letter.Wish is not null;
        arrow.Active = isWish;
        // It may have moved up to where the player has just taken another letter, and a double click there must not give goods away.
        if (isWish)
            take.GetInParents<Button>()!.Renew();
        take.Text = VLoc.T("Dialogs", isWish ? "Mail_Give" : letter.Rewards.Count > 0 ? "Mail_Collect" : "Mail_PutAway") ?? "";
        take.Owner.Parent!.Paint(letter.Wish is { } wish && InventoryHelper.CountOf(wish.key) < wish.amount ? "grey" : "green");
        var isTaken = letter.Taken.Count > 0;
        var things = isWish ? letter.Rewards.Prepend(letter.Wish!).ToList() : isTaken ? letter.Taken : letter.Rewards;
        for (var i = 0; i < bgSprites.Length; i++)
        {
            bgSprites[i].Active = i < things.Count;
            if (i >= things.Count)
                continue;
            rewardSprites[i].SetSpriteToFit(Currency.IconOf(things[i].key));
            rewardLabel[i].Text = isWish && i == 0
                ? $"{Math.Min(things[0].amount, InventoryHelper.CountOf(things[0].key))}/{things[0].amount}"
                : isTaken ? VLoc.T("Dialogs", "Event_Collected") ?? ""
                : "×" + LocaleFormatter.formatNumber(things[i].amount);
        }
    }

    [Callable]
    public void GetReward() => LocalMail.Open(letter, bgSprites[0].Position);
}
