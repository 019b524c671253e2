namespace Shopvane;

/// <summary>Hands over the prize of a contest. Who was away for some of its rounds gets them all at once.</summary>
public class RankAwardPanle : Component, IHardwareBackButtonHandler
{
    /// <summary>Who comes later is not on the list.</summary>
    private const int LastOfList = 30;

    private const float PauseSeconds = 0.4f;

    private List<RankAward> awards = [];
    private List<Currency.Item> prize = [];

    public Label numlabel, place;
    public Sprite cup;
    public Grid items;

    public void Setup(RankAward first)
    {
        awards = [.. RankAward.All.Where(other => other.Type == first.Type)];
        prize = [.. awards.SelectMany(static award => award.Items).GroupBy(static item => item.key).Select(static same => new Currency.Item { key = same.Key, amount = same.Sum(static item => item.amount) })];
        var won = awards.MinBy(static award => award.Rank) ?? first;
        numlabel.Text = won switch
        {
            { Rank: > LastOfList } => GameText.Of("rank_award_none", won.Rank),
            { Type: RankType.FAMILYLEVEL } => VLoc.T2("Dialogs", "Family_RankAward", "place", won.Rank) ?? "",
            { Type: RankType.MARKETSELL } => GameText.Of("rank_award_yesterday", won.Rank),
            _ => GameText.Of("rank_award_week", won.Rank),
        };
        place.Text = GameText.Of("rank_award_place", won.Rank);
        cup.SetSprite(won.Rank switch { <= 3 => "cup-gold", <= LastOfList => "cup-silver", _ => "cup-bronze" }, keepOldScale: true);
        items.Fill<RankAwardItem, Currency.Item>(prize, static (cell, item) => cell.Setup(item));
        WQEngineNotifications.RaiseSound("sndSSR");
    }

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        OnCollect();
    }

    /// <summary>The prize is the player's as soon as its message is gone. Who was sent away from the family meanwhile gets none.</summary>
    [Callable]
    public void OnCollect()
    {
        if (awards.Count(static award => NotifyManager.Remove(award.Message)) > 0)
            Pay();
        WQUIManager.CloseDialog(Owner);
    }

    private void Pay()
    {
        var cells = items.Owner.GetAllInChildren<RankAwardItem>();
        for (var i = 0; i < cells.Count; i++)
        {
            var (item, from) = (prize[i], cells[i].icon.Owner.Position);
            var pickup = WQUIManager.Instance!.CreateMyDoober(item.key, item.amount, from, 0f, false, cells.Count, i, MarketHud.Instance.Alive()?.InSupermarket == true);
            pickup.Position = from;
            pickup.Get<MyDoober>()!.pauseTime = PauseSeconds;
        }
    }
}
