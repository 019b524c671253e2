namespace Shopvane;

/// <summary>Hands over the prize of a contest. A player who was away for some of its rounds gets all their prizes at once.</summary>
public class RankAwardPanle : Component, IHardwareBackButtonHandler
{
    private const float PauseSeconds = 0.4f;

    private List<RankAward> awards = [];
    private List<Currency.Item> prize = [];

    public Label numlabel, place;
    public Sprite cup;
    public Grid items;

    public void Setup(RankAward first)
    {
        awards = [.. RankAward.All.Where(other => other.Type == first.Type)];
        prize = RankAward.PrizeOf(awards);
        var won = awards.MinBy(static award => award.Rank) ?? first;
        numlabel.Text = won.Words;
        place.Text = GameText.Of("rank_award_place", won.Rank);
        cup.SetSprite(won.Rank switch { <= 3 => "cup-gold", <= RankAward.LastOfList => "cup-silver", _ => "cup-bronze" }, keepOldScale: true);
        items.Fill<RankAwardItem, Currency.Item>(prize, static (cell, item) => cell.Setup(item));
        WQEngineNotifications.RaiseSound("sndSSR");
    }

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        OnCollect();
    }

    [Callable]
    public void OnCollect()
    {
        if (RankAward.Remove(awards))
            Pay();
        WQUIManager.CloseDialog(Owner);
    }

    private void Pay()
    {
        var cells = items.Owner.GetAllInChildren<RankAwardItem>();
        for (var i = 0; i < cells.Count; i++)
        {
            var (item, from) = (prize[i], cells[i].icon.Owner.Position);
            WQUIManager.Instance!.CreateMyDoober(item.key, item.amount, from, 0f, grantImmediate: false, cells.Count, i, OnTheFarm.IsFar)
                .Get<MyDoober>()!.pauseTime = PauseSeconds;
        }
    }
}
