using System.Numerics;

namespace Shopvane.LotteryTests;

/// <summary>The flip cards, the bonus cards of a new level, and what can be bought there for money.</summary>
public sealed class CardTests : IClassFixture<StartedGame>
{
    private readonly GameDriver game;

    /// <summary>Plays on the farm, where the market's sales don't change the purse.</summary>
    public CardTests(StartedGame started)
    {
        game = started.Play;
        game.GoToTheFarm();
    }

    private static int Gems => InventoryHelper.CountOf("key");

    [Fact]
    public void FlippedCardsPayTheDecksRewardsInOrderAndTheFirstIsFree()
    {
        var cards = Deal(gems: 900);
        var coins = InventoryHelper.CountOf("coin");
        // The prizes come in the deck's order, whichever card is turned. The fifth counts twice, and the eighth three times.
        var prizes = MagicCardContent.All[0].Grown().MagicCard.ConvertAll(static card => card.num);
        // The last card is worth 256 gems at any exchange rate.
        Assert.Equal(256 * WQLevelManager.CoinsPerGem, prizes[8]);
        Assert.Equal($"{prizes[4]:N0} ×2", cards.prizes.Owner.GetAllInChildren<MagicCardPrize>()[4].amount.Text);
        Turn(cards, Plain(cards)[^1]);
        Turn(cards, Plain(cards)[0]);
        game.Run(3f);
        Assert.Equal((coins + prizes[0] + prizes[1], 900 - 2, 2), (InventoryHelper.CountOf("coin"), Gems, cards.MagicCardSetp));
        cards.OnOpenAllButtonClick();
        // The price is more than half of the gems, so the game asks first.
        Assert.Equal(898, Gems);
        game.Tap("GenericDialog(Clone)/Buttons/First");
        // All of it belongs to the player at once, even if the game ends now. Two of the cards also bring a friend's coins.
        var won = prizes[0] + prizes[1] + prizes[2] + 2 * prizes[4] + prizes[5] + 3 * prizes[7] + prizes[8] + 2 * 50;
        Assert.Equal(coins + won, OneSave.Held("coin"));
        game.Run(1.5f);
        // Closing the window before all cards have turned over loses nothing, and leads back to the fair.
        game.Tap("MagicCard(Clone)/Close");
        game.WaitFor("GameCenter(Clone)");
        game.Run(4f);
        Assert.Equal((coins + won, 898 - 458), (InventoryHelper.CountOf("coin"), Gems));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
    }

    [Fact]
    public void TurningTheLastCardsTogetherCostsNoMoreThanOneByOne()
    {
        var cards = Deal(gems: 2000);
        for (var i = 0; i < 6; i++)
            Turn(cards, Plain(cards)[0]);
        var (gems, price) = (Gems, 64 + 128 + 256);
        Assert.Equal($"{price}", game.Text("MagicCard(Clone)/All/Turn/Text"));
        cards.OnOpenAllButtonClick();
        Assert.Equal(gems - price, Gems);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
    }

    /// <summary>The player is offered as many gems as are missing, and no large package for a few.</summary>
    [Theory]
    [InlineData(420, 15, 48)]
    [InlineData(450, 13, 9)]
    public void BuyingMissingGemsForTheCardsChargesThePlayerOnlyOnce(int held, int payPoint, int bought)
    {
        var bank = new Bank();
        PaymentSDK.Service = bank;
        var cards = Deal(held);
        cards.OnOpenAllButtonClick();
        // A second purchase can't replace the one that is still being paid.
        PaymentSDK.doCharge(1, 0, "Something else", () => Assert.Fail("delivered unpaid"));
        Assert.Equal(payPoint, Assert.Single(bank.Asked).Point);
        bank.Asked[0].Answer(true);
        Assert.Equal(held + bought - 458, Gems);
        cards.Touch(Plain(cards)[0]);
        game.Run(12f);
        PaymentSDK.doCharge(1, 0, "Something else", () => Assert.Fail("delivered unpaid"));
        bank.Asked[1].Answer(false);
        Assert.Equal(-1, PaymentSDK.curPayId);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
    }

    [Fact]
    public void LeavingTheCardsNeedsNoConfirmationAndOnlyPlayedRoundsCount()
    {
        var cards = Deal(gems: 0);
        var rounds = game.Text("MagicCard(Clone)/Prizes/Rounds");
        Leave();
        cards = Deal(gems: 0);
        Assert.Equal(rounds, game.Text("MagicCard(Clone)/Prizes/Rounds"));
        Turn(cards, Plain(cards)[0]);
        Leave();
        Deal(gems: 0);
        Assert.NotEqual(rounds, game.Text("MagicCard(Clone)/Prizes/Rounds"));
        Leave();

        void Leave()
        {
            game.Strike(Key.Escape);
            game.Run(1f);
            Assert.Null(game.Find("MagicCard(Clone)"));
        }
    }

    [Fact]
    public void ABonusDealHasThreeCardsOfEachClassAndDrawsByTheirRates()
    {
        var table = new[] { Reward(0, 0), Reward(1, 5), Reward(2, 0) }.ToLookup(static reward => reward.rewardItemClass);
        var cards = LevelupBounsDialog.Deal(table);
        Assert.All(table, entries => Assert.Equal(3, cards.Count(entries.Contains)));
        Assert.Equal(1, LevelupBounsDialog.Draw(cards)!.rewardItemClass);
        Assert.Null(LevelupBounsDialog.Draw([Reward(0, 0)]));
        Assert.Empty(LevelupBounsDialog.Deal(new[] { Reward(1, 5) }.ToLookup(static reward => reward.rewardItemClass)));

        static LevelUpRewardItem Reward(int kind, int rate) => new() { rewardItemClass = kind, rewardItemRate = rate };
    }

    [Fact]
    public void LevelUpBonusCardsStayInTheBookUntilOneIsTurned()
    {
        LevelupBounsDialog.Earn();
        var before = OneSave.Purse;
        OpenBonus();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
        Assert.Equal((1, before), (LevelupBounsDialog.Waiting, OneSave.Purse));
        var cards = OpenBonus();
        cards.Touch(cards.CardObject[0]);
        cards.Touch(cards.CardObject[1]);
        game.Run(5f);
        Assert.NotEqual(before, OneSave.Purse);
        Assert.Empty(LevelupBounsDialog.Deeds());
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Run(1f);
    }

    [Fact]
    public void SeveralBonusCardsCanBePickedInOneGoOrLeftForLater()
    {
        for (var i = 0; i < 3; i++)
            LevelupBounsDialog.Earn();
        OpenBonus();
        Assert.EndsWith("3 times!", game.Text("LevelupBonus(Clone)/Speech/Text"));
        for (var left = 2; left >= 0; left--)
        {
            var before = OneSave.Purse;
            game.Tap("LevelupBonus(Clone)/Cards/4");
            game.Run(3f);
            Assert.Equal(left, LevelupBounsDialog.Waiting);
            Assert.NotEqual(before, OneSave.Purse);
            game.Tap(left == 1 ? "LevelupBonus(Clone)/Close" : "LevelupBonus(Clone)/Done");
            game.Run(1.5f);
            Assert.Equal(left == 2, game.Find("LevelupBonus(Clone)") is not null);
            if (left == 1)
                OpenBonus();
        }
    }

    /// <summary>A bonus card's reward is drawn when it is picked. Whoever could follow the best one would find something else there.</summary>
    [Fact]
    public void BonusCardsMeetWhileTheyAreShuffled()
    {
        LevelupBounsDialog.Earn();
        LevelupBounsDialog.Open();
        game.Run(0.5f);
        var cards = SceneObject.FindFirst<LevelupBounsDialog>()!;
        cards.HideMagicCardView();
        game.WaitFor(() => Array.TrueForAll(cards.CardObject, card => Distance(card, cards.CardObject[0]) < 10f), "Each card can be followed", 3f);
        game.Run(2f);
        Assert.All(cards.CardObject.Skip(1), card => Assert.True(Distance(card, cards.CardObject[0]) > 50f));
        cards.Touch(cards.CardObject[0]);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);

        static float Distance(FlipCard one, FlipCard other) => Vector3.Distance(one.Owner.LocalPosition, other.Owner.LocalPosition);
    }

    /// <summary>Opens the bonus cards from the book and waits until they lie face down, ready to be picked.</summary>
    private LevelupBounsDialog OpenBonus()
    {
        Assert.Single(LevelupBounsDialog.Deeds()).Lead!();
        game.Run(0.5f);
        var cards = SceneObject.FindFirst<LevelupBounsDialog>()!;
        cards.HideMagicCardView();
        game.Run(2.5f);
        return cards;
    }

    private static List<MagicCardGroupItem> Plain(MagicCardDialog cards) => [.. cards.CardObject.Where(static card => !card.isSelect && card.SpecialNum == 0)];

    private MagicCardDialog Deal(int gems)
    {
        Prefs.SetInt("MagicCardFirst", 0);
        HUD.SetCurrency("key", gems);
        if (game.Find("GameCenter(Clone)") is null)
            WQUIManager.Instance!.OpenCustomDialog<GameCenterUI>();
        game.Tap("GameCenter(Clone)/Games/Cards");
        var cards = SceneObject.FindFirst<MagicCardDialog>()!;
        game.Run(0.5f);
        cards.HideMagicCardView();
        game.Run(2.5f);
        return cards;
    }

    private void Turn(MagicCardDialog cards, MagicCardGroupItem card)
    {
        var isFree = cards.MagicCardSetp == 0;
        cards.Touch(card);
        if (!isFree)
            game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
    }

    /// <summary>A bank that answers when the test wants it to.</summary>
    private sealed class Bank : IPaymentService
    {
        public List<(int Point, Action<bool> Answer)> Asked { get; } = [];

        public void Charge(int payPoint, string goods, string picture, int price, Action<bool> answer) => Asked.Add((payPoint, answer));
    }
}
