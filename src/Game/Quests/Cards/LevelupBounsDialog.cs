namespace Shopvane;

/// <summary>Nine cards after every other level: the player turns one of them, and luck decides which reward it brings.</summary>
public class LevelupBounsDialog : CardDeal<LevelupRewardCardGroupItem>
{
    public SceneObject FullScreenCloseButton, Hint;

    /// <summary>What the card will bring, whichever it is.</summary>
    private Currency.Item? prize;

    protected override float SecondsOpen => 4f;

    public override void Start()
    {
        base.Start();
        var cards = Deal(LevelUpRewardItem.All);
        for (var i = 0; i < cards.Count; i++)
            CardObject[i].Show(cards[i].reward.key, cards[i].reward.amount);
        FullScreenCloseButton.Active = false;
        prize = Draw(cards)?.reward;
        // It comes even if the game ends before the player has chosen.
        if (prize != null)
            InventoryHelper.Promise(prize.key, prize.amount);
    }

    public override void OnDestroy() => WQQuestManager.Instance?.ProcessAllQuests();

    public void Touch(LevelupRewardCardGroupItem card)
    {
        HideMagicCardView();
        if (State != MagicCardDialogState.PlayState || prize is not { } drawn)
            return;
        End();
        card.Show(drawn.key, drawn.amount);
        card.Choose();
        Prizes.Give(drawn.key, drawn.amount, "LevelUp", card.Owner.Position);
        (FullScreenCloseButton.Active, Hint.Active) = (true, false);
    }

    public override void OnCloseButtonClick()
    {
        if (State == MagicCardDialogState.EndState || prize == null)
        {
            Close();
            return;
        }
        if (WQGenericMultifunctionDialog.Open("", GameText.Of("bonus_leave"), GameText.Of("bonus_stay"), GameText.Of("bonus_give_up")) is not { } question)
            return;
        question.DismissOnAnyButton = question.DismissOnFocusOutside = true;
        // Who presses the back key twice means it.
        question.HardwareBackButtonIndex = 1;
        question.SetButtonCallbacks([null, GiveUp]);
    }

    /// <summary>Only the player gives a prize up: it comes also when something else closes the window.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        if (prize == null || State == MagicCardDialogState.EndState)
            return;
        End();
        Prizes.Give(prize.key, prize.amount, "LevelUp", Owner.Position);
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

    private void GiveUp()
    {
        End();
        Close();
    }

    /// <summary>Nothing is owed any more.</summary>
    private void End()
    {
        if (State != MagicCardDialogState.EndState)
            InventoryHelper.KeepPromise(prize!.key, prize.amount);
        State = MagicCardDialogState.EndState;
    }

    private void Close() => WQUIManager.CloseDialog(Owner);
}
