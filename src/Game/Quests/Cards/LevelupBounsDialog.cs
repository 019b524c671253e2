namespace Shopvane;

/// <summary>Nine cards for every other level: the player turns one of them, and luck decides which reward it brings. They wait in the book.</summary>
public class LevelupBounsDialog : CardDeal<LevelupRewardCardGroupItem>
{
    private const string CardsLeftFlag = "levelCards";

    private const float SecondsToCompare = 0.6f, SecondsToTurn = 0.35f, Missed = 0.5f;

    /// <summary>Covers the screen once a card is turned, so that a tap anywhere goes on.</summary>
    public SceneObject FullScreenCloseButton;
    public Label words;

    private List<LevelUpRewardItem> cards = [];

    public static int Waiting => GameCenter.isClear ? 0 : InventoryHelper.GetFlag(CardsLeftFlag);

    protected override float SecondsOpen => 4f;

    /// <summary>The reward is only drawn when a card is picked, so nobody should think they know where the best one lies.</summary>
    protected override bool CanBeFollowed => false;

    public static void Earn() => InventoryHelper.SetFlag(CardsLeftFlag, InventoryHelper.GetFlag(CardsLeftFlag) + 1);

    public static void Open() => WQUIManager.Instance?.OpenCustomDialog<LevelupBounsDialog>();

    public static IEnumerable<Deed> Deeds() => Waiting == 0 ? [] : [new(CardsLeftFlag, "flip-card-back", GameText.Of("bonus_title"), 0, 0)
    {
        Rewards = [("flip-card-back", Waiting)],
        Lead = Open,
    }];

    public override void Start()
    {
        base.Start();
        cards = Deal(LevelUpRewardItem.All);
        for (var i = 0; i < cards.Count; i++)
            Lay(cards[i], CardObject[i]);
        FullScreenCloseButton.Active = false;
        words.Text = Waiting > 1 ? GameText.Of("bonus_hints", Waiting) : GameText.Of("bonus_hint");
    }

    public override void OnDestroy() => WQQuestManager.Instance?.ProcessAllQuests();

    public void Touch(LevelupRewardCardGroupItem card)
    {
        HideMagicCardView();
        if (State != MagicCardDialogState.PlayState || Draw(cards) is not { } drawn)
            return;
        State = MagicCardDialogState.EndState;
        InventoryHelper.SetFlag(CardsLeftFlag, Math.Max(0, InventoryHelper.GetFlag(CardsLeftFlag) - 1));
        Lay(drawn, card);
        card.Choose();
        Prizes.Give(drawn.reward.key, drawn.Amount, "LevelUp", card.Owner.Position);
        ShowOthers(card, drawn);
        words.Text = Waiting > 0 ? GameText.Of("bonus_more", Waiting) : GameText.Of("bonus_done");
        Invoke(nameof(LetGoOn), SecondsToCompare + SecondsToTurn);
    }

    [Callable]
    public void LetGoOn() => FullScreenCloseButton.Active = true;

    /// <summary>Deals the next cards face down at once: after the first deal the player knows what can lie there.</summary>
    [Callable]
    public void GoOn()
    {
        if (Waiting == 0)
        {
            OnCloseButtonClick();
            return;
        }
        FullScreenCloseButton.Active = false;
        cards = Deal(LevelUpRewardItem.All);
        foreach (var card in CardObject)
        {
            card.Owner.GetOrAdd<Panel>().alpha = 1f;
            card.Turn(open: false);
        }
        words.Text = GameText.Of("bonus_title");
        Invoke(nameof(SetPlayState), SecondsToTurn);
    }

    /// <summary>Closes the dialog. Cards that weren't turned wait in the book.</summary>
    public override void OnCloseButtonClick() => WQUIManager.CloseDialog(Owner);

    /// <summary>Deals as many rewards of each class as there is room for, and class 0 for the rest.</summary>
    internal static List<LevelUpRewardItem> Deal(ILookup<int, LevelUpRewardItem> table)
    {
        if (!table.Contains(0))
            return [];
        var dealt = new List<LevelUpRewardItem>();
        for (var level = table.Count - 1; level > 0; level--)
            for (var i = 0; i < MagicCardContent.Size / table.Count; i++)
                dealt.Add(Rng.Pick([.. table[level]]));
        while (dealt.Count < MagicCardContent.Size)
            dealt.Add(Rng.Pick([.. table[0]]));
        return [.. dealt.OrderBy(static _ => Rng.Value)];
    }

    /// <summary>Draws a reward by the rates; null when none has one.</summary>
    internal static LevelUpRewardItem? Draw(List<LevelUpRewardItem> cards) => Weighted.Pick(cards, static card => card.rewardItemRate);

    /// <summary>Turns the other cards over, with the rewards that weren't drawn.</summary>
    private void ShowOthers(LevelupRewardCardGroupItem chosen, LevelUpRewardItem drawn)
    {
        var left = cards.ToList();
        left.Remove(drawn);
        foreach (var (place, card) in CardObject.Where(card => card != chosen).Index())
        {
            Lay(left[place], card);
            card.Turn(open: true, SecondsToCompare);
            card.Owner.GetOrAdd<Panel>().alpha = Missed;
        }
    }

    private static void Lay(LevelUpRewardItem item, LevelupRewardCardGroupItem card) => card.Show(item.reward.key, item.Amount);
}
