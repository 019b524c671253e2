/*
 * Redeems gift codes through the window and directly through GameCenter, and checks what the
 * player receives, where codes are announced and how long they stay valid. Try plays the player's
 * part: it opens the window, types a code and presses the button, after which the tests compare
 * inventory counts with those taken before. Further tests follow the weekly code on the notice
 * board by skipping game time. One started game serves them all, so counts are compared as
 * differences, and changed levels, delays and windows are put back.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.StoreTests;

public sealed class GiftCodeTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void AGiftCodeWorksOnceAndAWrongOneStaysForCorrection()
    {
        var bread = Bread();
        Try("fresh-braed");
        Assert.Equal("fresh-braed", game.WaitFor("GiftCode(Clone)/Coupon/Code").Get<TextField>()!.Text);
        game.Strike(Key.Escape);
        game.Run(1f);

        Try("fresh-bread");
        game.WaitFor(() => Bread() == bread + 20, "The gifts do not arrive");
        Assert.Null(game.Find("GiftCode(Clone)"));

        // The same code again, differing just in case: it may neither pay out nor close the
        // window.
        Try("FRESH-BREAD");
        Assert.NotNull(game.Find("GiftCode(Clone)"));
        Assert.Equal(bread + 20, Bread());
    }

    [Fact]
    public void ALateGiftCodeDoesNotCloseWhatThePlayerHasOpenedSince()
    {
        var publisher = (LocalPublisher)GameCenter.Sdk!;
        // Try waits one second after pressing the button, so with five seconds of delay the window
        // is closed and another opened before the answer comes. The gifts must still arrive.
        publisher.Delay = 5f;
        Try("shopvane");
        game.Strike(Key.Escape);
        game.Run(1f);
        WQUIManager.Instance!.OpenDialogByName("About");
        var gems = InventoryHelper.CountOf("key");
        game.WaitFor(() => InventoryHelper.CountOf("key") == gems + 3, "The gifts do not arrive");
        // Leaves time for a late close to strike the wrong window after the gifts have come.
        game.Run(2f);
        Assert.NotNull(game.Find("About(Clone)"));
        // The publisher belongs to the shared game, and a delay left here would slow down the
        // other tests.
        publisher.Delay = 0f;
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void TheCodeFromALetterStandsInTheWindowUntilItIsUsed()
    {
        GiveActivationDialog.KeepFrom("Their thanks: BIRD-BATH");
        ValleyPost.Send("welcome", Valley.Mara);
        LocalMail.OpenAll(Vector3.Zero);
        game.Run(5f);
        var gems = InventoryHelper.CountOf("key");
        WQUIManager.Instance!.OpenCustomDialog<GiveActivationDialog>();
        game.Run(1f);
        // Nothing is typed: Enter submits the code that already stands in the window.
        game.Strike(Key.Enter);
        game.WaitFor(() => InventoryHelper.CountOf("key") == gems + 3, "The gifts do not arrive");

        // BIRD-BATH was kept before the letter was opened, and it must stand in this second window
        // after the first one has paid out.
        var next = WQUIManager.Instance.OpenCustomDialog<GiveActivationDialog>()!;
        Assert.Equal("BIRD-BATH", next.ActivationInput.Text);
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
    }

    /// <summary>
    /// A code is taken from behind the last colon, plain or full-width. The third text ends in a
    /// hyphenated word too, but gives no code, and neither does an empty text.
    /// </summary>
    [Theory]
    [InlineData("Their thanks: BIRD-BATH", "BIRD-BATH")]
    [InlineData("礼包码：HAT-UNDER-HAT", "HAT-UNDER-HAT")]
    [InlineData("It's on the shelf, half-price", "")]
    [InlineData("", "")]
    public void TheCodeAtTheEndOfALetterOrCardIsKept(string text, string code)
    {
        // Clears what another case or test has kept; otherwise the texts without a code would find
        // an old one in the window.
        Prefs.DeleteKey("GiftCodeFromLetter");
        GiveActivationDialog.KeepFrom(text);
        Assert.Equal(code, WQUIManager.Instance!.OpenCustomDialog<GiveActivationDialog>()!.ActivationInput.Text);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void PlayersAreToldOfEveryGiftCode()
    {
        // Joins the English texts, the valley's configuration and the notices into one string. The
        // search in it is case-sensitive, so a code must be written there exactly as in
        // gift-codes.json.
        var told = string.Concat(
            Directory.EnumerateFiles(Path.Combine(Assets.Folder, "text"), "*.en.json")
                .Concat(Directory.EnumerateFiles(Path.Combine(Assets.Folder, "config", "valley")))
                .Append(Path.Combine(Assets.Folder, "config", "notices.xml"))
                .Select(File.ReadAllText));
        var codes = Json.ReadMap(File.ReadAllText(Path.Combine(Assets.Folder, "config", "gift-codes.json")))!.Keys;
        Assert.All(codes, code => Assert.Contains(code, told));
    }

    [Fact]
    public void TheNoticeBoardNamesAnotherGiftCodeEachWeek()
    {
        var codes = Json.ReadMap(File.ReadAllText(Path.Combine(Assets.Folder, "config", "gift-codes.json")))!;
        var notice = NoticeCurrency.NoticeCurrencyList.Find(static one => one.type == "JHM")!;
        for (var week = 0; week < 3; week++)
        {
            // Remove returns false both for a code that isn't in the file and for one already
            // taken out, so a single check covers unknown and repeated codes over three weeks.
            Assert.True(codes.Remove(notice.Code), $"{notice.Code} is unknown, or came before");
            game.Skip(7 * WQTime.DAY);
        }
    }

    [Fact]
    public void TheNoticeBoardIsMarkedUntilThePlayerHasReadTheWeeksGiftCode()
    {
        game.GoToTheFarm();
        Assert.True(Board().news!.Active);
        // Tapping counts as reading. The mark must stay off after a restart in the same week and
        // come back seven days later with the next code.
        Board().OnTap();
        game.SaveAndRestart();
        game.GoToTheFarm();
        Assert.False(Board().news!.Active);
        game.SaveAndRestart(7 * WQTime.DAY);
        game.GoToTheFarm();
        Assert.True(Board().news!.Active);

        // Searched for anew on every call, because each restart replaces the scene and the board
        // in it.
        static TapOpenNotice Board() => SceneObject.FindFirst<TapOpenNotice>()!;
    }

    [Fact]
    public void AGiftCodeThatReturnsToTheNoticeBoardWorksAgain()
    {
        var notice = NoticeCurrency.NoticeCurrencyList.Find(static one => one.type == "JHM")!;
        var (code, opened) = (notice.Code, 0);
        for (var turn = 1; turn <= 2; turn++)
        {
            Assert.Equal(code, notice.Code);
            GameCenter.ExchangeCDKey(code, isGood => opened += isGood ? 1 : 0);
            game.Run(1f);
            Assert.Equal(turn, opened);
            // Three weeks on, the board must show the same code again. The code is then accepted a
            // second time, so opened rises to 2 along with turn.
            game.Skip(3 * 7 * WQTime.DAY);
        }
    }

    /// <summary>A beginner gets 250 coins.</summary>
    [Fact]
    public void TheCoinsOfAGiftCodeKeepUpWithThePlayer()
    {
        // At level 30 the same kind of gift must bring at least 2,500 coins, ten times a
        // beginner's 250, but no more than 25,000.
        HUD.SetCurrency("level", 30);
        var coins = InventoryHelper.CountOf("coin");
        GameCenter.ExchangeCDKey("soup-spoon", static _ => { });
        game.Run(6f);
        Assert.InRange(InventoryHelper.CountOf("coin") - coins, 2500, 25_000);
        HUD.SetCurrency("level", 1);
    }

    [Fact]
    public void RewardedEnergyAndPraiseAreAddedToTheMarket()
    {
        var market = SuperMarketMgr.Instance;
        (market.mEnergy, var praise) = (0, market.mPrise);
        // The last number is the amount and the middle one chooses what is given: 0_3_4 adds 4
        // energy, and 0_4_5 adds 5 praise.
        GameCenter.DooberReward(["0_3_4", "0_4_5"]);
        Assert.Equal((4, praise + 5), (market.mEnergy, market.mPrise));
    }

    [Fact]
    public void ThePublisherCanGiveAndTakeBackCoins()
    {
        var coins = InventoryHelper.CountOf("coin");
        var number = GameCenter.getItemIdByName("coin");
        // Both messages contain entries that must be passed over. Of the presents, 50 counts and
        // -900 doesn't. Of the deductions, 20 counts, while -7 and the entry without an amount
        // don't. That leaves 50 - 20 = 30 coins more than before.
        GameCenter.Hear("giveUserReward", $$"""{"data":"0_{{number}}_50,0_{{number}}_-900"}""");
        game.WaitFor(() => InventoryHelper.CountOf("coin") == coins + 50, "The present does not arrive");
        GameCenter.Hear("reduceUserItems", $"{number}_20,{number}_-7,{number}");
        Assert.Equal(coins + 30, InventoryHelper.CountOf("coin"));
    }

    /// <summary>
    /// Counts everything in the store, so just the difference between two readings means anything.
    /// </summary>
    private static int Bread() => StoreHouseManager.storageTotalCount;

    /// <summary>
    /// Types without tapping the field first, so the window must give it the focus within the
    /// second allowed for opening. The window is left as the game leaves it: gone after a good
    /// code, open after a bad one.
    /// </summary>
    private void Try(string code)
    {
        WQUIManager.Instance!.OpenCustomDialog<GiveActivationDialog>();
        game.Run(1f);
        game.Type(code);
        game.Tap("GiftCode(Clone)/Open");
        game.Run(1f);
    }
}
