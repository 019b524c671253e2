namespace Shopvane;

/// <summary>Nine cards after every other level: the player turns one of them, and luck decides which reward it brings.</summary>
public class LevelupBounsDialog : CardDeal<LevelupRewardCardGroupItem>
{
    public SceneObject FullScreenCloseButton, Hint;

    private List<LevelUpRewardItem> LevelupCardItems = [];

    protected override float SecondsOpen => 4f;

    public override void Start()
    {
        base.Start();
        LevelupCardItems = Deal(LevelUpRewardItem.All);
        for (var i = 0; i < LevelupCardItems.Count; i++)
            CardObject[i].Show(LevelupCardItems[i].reward.key, LevelupCardItems[i].reward.amount);
        FullScreenCloseButton.Active = false;
    }

    public override void OnDestroy() => WQQuestManager.Instance?.ProcessAllQuests();

    public void Touch(LevelupRewardCardGroupItem card)
    {
        HideMagicCardView();
        if (State != MagicCardDialogState.PlayState || Draw(LevelupCardItems) is not { } drawn)
            return;
        State = MagicCardDialogState.EndState;
        card.Show(drawn.reward.key, drawn.reward.amount);
        card.Choose();
        UIHelper.DooberReward(drawn.reward.key, drawn.reward.amount, card.Owner.Position);
        (FullScreenCloseButton.Active, Hint.Active) = (true, false);
    }

    public override void OnCloseButtonClick()
    {
        if (State == MagicCardDialogState.EndState || LevelupCardItems.Count == 0)
        {
            Close();
            return;
        }
        if (WQGenericMultifunctionDialog.Open("", GameText.Of("bonus_leave"), GameText.Of("bonus_stay"), GameText.Of("bonus_give_up")) is not { } question)
            return;
        question.DismissOnAnyButton = question.DismissOnFocusOutside = true;
        // Who presses the back key twice means it.
        question.HardwareBackButtonIndex = 1;
        question.SetButtonCallbacks([null, Close]);
    }

    /// <summary>As many of each class as there is room for, and class 0 for what is left.</summary>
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

    /// <summary>By their rates; none when nothing has one.</summary>
    internal static LevelUpRewardItem? Draw(List<LevelUpRewardItem> cards)
    {
        var luck = Rng.Range(0, cards.Sum(static card => card.rewardItemRate));
        return cards.Find(card => (luck -= card.rewardItemRate) < 0);
    }

    private void Close() => WQUIManager.Instance?.CloseDialog(Owner);
}
