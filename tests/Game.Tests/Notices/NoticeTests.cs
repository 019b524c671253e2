/*
 * Drives the running game through its notices, tooltips and the dialogs around them, and looks at
 * what is on the screen after a given game time. Nothing moves on until game.Run or game.WaitFor
 * lets frames pass, so each check depends on the seconds run before it. The tests share one
 * started game and its purse, which is why they close what they opened, and why amounts are either
 * emptied first or measured from a starting count.
 */
using Shopvane.LocalServices;

namespace Shopvane.NoticesTests;

public sealed class NoticeTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    public static TheoryData<string> Kinds => new(JourneyNotices.All);

    private static WQInventory Purse => InventoryHelper.Currency!;

    [Theory]
    [MemberData(nameof(Kinds))]
    public void EveryNoticeOpensAndClosesWithoutErrors(string kind)
    {
        // Takes away errors left from earlier, so that the check below sees only those of this
        // notice.
        game.TakeErrors();
        JourneyNotices.Show(kind);
        game.Run(1f);
        Assert.Empty(game.TakeErrors());
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        WQToaster.DismissAllToasters();
        // Windows and notices close over time here, so both checks have to wait until the closing
        // is over.
        game.Run(1.5f);
        Assert.Null(WQToaster.ActiveToaster);
        Assert.False(WQUIManager.Instance.AnyOpenDialogs());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANoticeNeverCoversAnOpenWindow(bool isThereFirst)
    {
        // Both orders are played: the notice is already up when the window opens, or it comes
        // while the window is open. The end position must be the same kind in either case.
        if (isThereFirst)
            JourneyNotices.Show("info");
        game.Run(isThereFirst ? 1f : 0f);
        WQUIManager.Instance!.OpenCustomDialog<MarketSkillPanel>();
        game.Run(1f);
        if (!isThereFirst)
            JourneyNotices.Show("info");
        game.Run(1f);

        var root = WQUIManager.Instance.Owner.Root;
        var window = WidgetBounds.Of(game.Find("SkillPanel(Clone)/Frame")!, root);
        var notice = WidgetBounds.Of(WQToaster.ActiveToaster!.Owner, root);
        // The y axis points up and has its zero in the middle of the screen. The notice must end
        // below the lower edge of the window and still stay above the bottom of the screen at
        // minus half its height.
        Assert.True(notice.Max.Y < window.Min.Y && notice.Min.Y > -Screen.UnitHeight / 2f, $"{notice} over {window}");
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Run(1f);
        // Closing the window takes along a notice that has been standing beneath it for a while.
        Assert.Null(WQToaster.ActiveToaster);
    }

    [Fact]
    public void ANoticeShownJustBeforeAWindowClosesStaysVisible()
    {
        WQUIManager.Instance!.OpenCustomDialog<MarketSkillPanel>();
        game.Run(1f);
        JourneyNotices.Show("info");
        // No frame runs between showing the notice and closing the window. Such a fresh notice
        // must outlive the window, unlike one that had already settled beneath it.
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Run(1f);
        Assert.NotNull(WQToaster.ActiveToaster);
        WQToaster.DismissAllToasters();
        game.Run(1f);
    }

    [Fact]
    public void AStorageNoticeCountsUpAndClosesByItself()
    {
        // The number runs from the old amount to the new one: still 12 after 0.1 s, 31 after 1.3
        // s, and by 3.3 s the notice is gone without being dismissed.
        var toaster = ToasterHelper.ShowBarnToaster(12, 31)!;
        game.Run(0.1f);
        Assert.Equal("12 / 50", game.Text("BarnNotice(Clone)/Amount"));
        game.Run(1.2f);
        Assert.Equal("31 / 50", game.Text("BarnNotice(Clone)/Amount"));
        game.Run(2f);
        // The variable keeps its reference, so the == operator has to report the destroyed toaster
        // as null. Assert.Null looks at the bare reference and would fail.
        Assert.True(toaster == null);
    }

    [Fact]
    public void HoldingAGiftShowsATooltipUntilTheWindowCloses()
    {
        WQUIManager.Instance!.OpenCustomDialog<SignInEveryDay>();
        game.Run(1f);
        game.Hold("DailyGift(Clone)/Gifts/One/Icon", 0.2f);
        Assert.StartsWith("Coins\n", game.Text("ItemTooltip(Clone)/Text"));
        game.Tap("DailyGift(Clone)/Close");
        game.Run(1f);
        Assert.Null(game.Find("ItemTooltip(Clone)"));
    }

    [Fact]
    public void HoveringOverACounterShowsItsTooltip()
    {
        var counter = game.Find("TopLeft/Gems/More")!;
        // The message takes the place of a mouse pointer. The tooltip comes with a delay: not yet
        // after 0.1 s, but there after 0.7 s.
        counter.SendMessage("OnHover", true);
        game.Run(0.1f);
        Assert.Null(game.Find("ItemTooltip(Clone)"));
        game.Run(0.6f);
        Assert.StartsWith("Gems\n", game.Text("ItemTooltip(Clone)/Text"));
        counter.SendMessage("OnHover", false);
        game.Run(1f);
        Assert.Null(game.Find("ItemTooltip(Clone)"));
    }

    [Fact]
    public void GoodsThatArriveOneAfterAnotherShareANotice()
    {
        // The silo may already hold goods from other tests, so the amounts are measured from this
        // count.
        var start = FarmStorageManager.GetTotalItemsCount(FarmStorageType.Silo);
        // Occupies the place for notices, so that wheat and corn both arrive before the storage
        // notice opens and have to share it.
        ToasterHelper.ShowInfoToaster("Something else first", 1f);
        Purse.Add("Wheat_01", 2);
        Purse.Add("Corn_01", 3);
        game.WaitFor("StorageNotice(Clone)");
        game.Run(0.1f);
        // The notice begins with the amount from before both deliveries, although the goods are
        // already in the purse.
        Assert.Equal($"{start} / 50", game.Text("StorageNotice(Clone)/Silo/Amount"));
        game.Run(1.2f);
        // Apples arrive while the notice is open and are added to it: 2 + 3 + 4 makes the 9
        // expected below.
        Purse.Add("Apple_01", 4);
        game.Run(0.7f);
        Assert.Equal($"{start + 9} / 50", game.Text("StorageNotice(Clone)/Silo/Amount"));
        game.Run(2.5f);
        Assert.Null(WQToaster.ActiveToaster);
    }

    [Fact]
    public void BuyingARequirementCostsGemsOnlyForWhatIsStillMissing()
    {
        const string Planks = "Planks_01", Gems = "key";
        // Gems and planks are emptied first, because the purse is shared with the other tests and
        // the sums below need exact amounts.
        Purse.Remove(Gems, Purse.GetCount(Gems));
        Purse.Remove(Planks, Purse.GetCount(Planks));
        Purse.Add(Gems, 7);
        var cell = UIHelper.AddChild(WQUIManager.Instance!.Owner, Assets.Load<SceneObject>("ui/notices/requirement-cell")!).Get<RequirementsCell>()!;
        cell.Setup(ItemManager.Instance!.GetItem(Planks)!, 5);
        var buy = cell.GetInChildren<ButtonBuyCraftItem>()!;
        // Five missing planks at 2 gems each.
        Assert.Equal(10, cell.Price);

        // 7 gems do not pay for 10, so nothing is bought and nothing is taken.
        buy.OnClick();
        Assert.Equal((0, 7), (Purse.GetCount(Planks), Purse.GetCount(Gems)));

        Purse.Add(Planks, 3);
        // Cell and button follow the purse without another Setup: with 3 of 5 planks there, 2 are
        // missing and cost 4 gems. Buying them leaves 5 planks and 7 - 4 = 3 gems.
        Assert.Equal((4, 4, 2), (cell.Price, buy.Price, buy.Amount));
        buy.OnClick();
        Assert.Equal((5, 3), (Purse.GetCount(Planks), Purse.GetCount(Gems)));
        Assert.True(cell.Check!.Active);

        // Taking a plank away after the requirement was met makes the button offer that one again,
        // for 2 gems.
        Purse.Remove(Planks, 1);
        Assert.Equal((2, 1), (buy.Price, buy.Amount));
        EngineObject.DestroyNow(cell.Owner);
        // Closes the film that was offered because gems were missing.
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
    }

    /// <summary>
    /// A single ingredient stands in the middle, two take the outer places and three fill the row.
    /// </summary>
    [Theory]
    [InlineData("Butter_01", false, true, false)]
    [InlineData("Grape_Juice_01", true, false, true)]
    [InlineData("Cookie_01", true, true, true)]
    public void ARecipesIngredientsAreCentredInTheNotice(string item, bool left, bool middle, bool right)
    {
        var notice = ToasterHelper.ShowCraftingBuyoutToaster(ItemManager.Instance!.GetItem(item)!, "Missing", "", () => 1, null)!;
        Assert.Equal((left, middle, right), (notice.Find("Goods/Left")!.Active, notice.Find("Goods/Middle")!.Active, notice.Find("Goods/Right")!.Active));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }
}
