/*
 * Drives a running game through levels, windows and screen sizes and checks what the HUD shows:
 * how many buttons there are, whether they overlap, when places appear, and where the arrow
 * points. Some tests only read the entries of HudEntry, while others tap, let game time pass and
 * look at the scene. The game is shared through the fixture, so tests close their windows, remove
 * the arrow and return to the market, where the next one expects to begin. Waiting times matter:
 * some are long enough for buttons to fade, others short enough to fall into the middle of a
 * movement.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.HudTests;

/// <summary>At every stage of the game, the screen stays calm and everything fits on it.</summary>
[Trait("Process", "Streets")]
public sealed class CalmScreenTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// Both ends are allowed. What does not count as a button here is decided by the filter in
    /// TheHudShowsFourToEightButtonsAndNoneOverlap.
    /// </summary>
    private const int FewestButtons = 4, MostButtons = 8;

    private readonly GameDriver game = started.Play;

    [Fact]
    public void EveryHudEntryHasAPictureAndAName()
    {
        foreach (var group in Enum.GetValues<HudGroup>())
            foreach (var entry in HudEntry.In(group))
            {
                var label = new SceneObject("Name").Add<Label>();
                label.Key = entry.Text;
                // A label that still shows its key has found no text for it, so that counts as
                // having no name.
                Assert.True(label.Text.Length > 0 && label.Text != entry.Text, $"{entry.Name} has no name");
                Assert.True(WQUIManager.Instance!.GetAtlasForSpriteName(entry.Sign) != null, $"There is no picture {entry.Sign}");
                Assert.True(entry.Drawing is null || WQUIManager.Instance.GetAtlasForSpriteName(entry.Drawing) != null, $"There is no picture {entry.Drawing}");
                SceneObject.Destroy(label.Owner);
            }
    }

    /// <summary>A diligent player reaches the farm's level 9 and the market's praise level 6 within the first hour.</summary>
    [Fact]
    public void TheMapAndTheMenusFillUpSlowly()
    {
        HUD.SetCurrency("level", 1);
        // The "or" belongs to the pattern, so the level and presence conditions hold for all three
        // groups. An entry without IsThere gives null, which is not false, and is kept.
        var later = HudEntry.All.Where(static entry =>
            entry.Group is HudGroup.Places or HudGroup.People or HudGroup.Build && LevelOf(entry) > 1 && entry.IsThere?.Invoke() != false).ToList();
        // Farm level and praise level are different scales, so entries are grouped by sign and
        // number: two at farm level 6 and two at praise level 6 are both fine.
        Assert.All(later.GroupBy(static entry => (entry.LevelSign, LevelOf(entry))), static level => Assert.InRange(level.Count(), 1, 2));
        Assert.InRange(later.Count(static entry => LevelOf(entry) <= (entry is MarketEntry ? 6 : 9)), 1, 10);
    }

    /// <summary>The celebration of that level or the book tells about these places.</summary>
    [Theory]
    [InlineData(4, "SmallAnimals")]
    [InlineData(6, "Event")]
    [InlineData(6, "Wheel")]
    [InlineData(12, "Wholesaler")]
    [InlineData(16, "Barge")]
    [InlineData(20, "Vintner")]
    public void APlaceIsOnTheMapWhenItIsAnnounced(int level, string place) => Assert.Equal(level, LevelOf(HudEntry.Find(place, HudPlace.Farm)));

    [Fact]
    public void TheSamePeopleHaveTheSameKeyOnTheFarmAndInTheMarket()
    {
        string[] onFarm = [.. HudEntry.In(HudGroup.People, HudPlace.Farm).Select(static entry => entry.Name)];
        string[] inMarket = [.. HudEntry.In(HudGroup.People, HudPlace.Market).Select(static entry => entry.Name)];
        // The place in the list stands for the key. Only names found in both lists are compared,
        // so someone who is in just one place still shifts those after them.
        Assert.All(onFarm.Intersect(inMarket), name => Assert.Equal(Array.IndexOf(onFarm, name), Array.IndexOf(inMarket, name)));
    }

    [Fact]
    public void EachHudRowHandlesATapOnlyOnce()
    {
        foreach (var entry in Enum.GetValues<HudGroup>().SelectMany(static group => HudEntry.In(group)).Where(static entry => entry.Row != null))
        {
            var parts = Assets.Load<SceneObject>(entry.Row!)!.GetAll<Component>();
            // HudRow and Button may handle the tap; any other component with a public OnClick
            // would react to it as well.
            Assert.True(parts.All(static part => part is HudRow or Button || part.GetType().GetMethod("OnClick") == null), $"{entry.Name} would open twice");
        }
    }

    [Fact]
    public void AFadedButtonRespondsToTheFirstClick()
    {
        const string button = "Market_HUD(Clone)/Storehouse";
        game.Tap(button);
        game.WaitFor(static () => WQUIManager.Instance!.TopWindow != null, "The storehouse stays shut");
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        // Long enough without input for the buttons to fade. Windows that opened by themselves in
        // the meantime are closed next, or they would pass for the storehouse.
        game.Run(70f);
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
        game.Run(1f);
        Assert.True(game.Find(button)!.GetInParents<Panel>()!.alpha < 0.01f);
        // Taps where the pointer was left by the first tap, so the faded button is hit by position
        // and not looked up by name.
        game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        game.WaitFor(static () => WQUIManager.Instance!.TopWindow != null, "The first click only wakes it", 3f);
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
    }

    /// <summary>A quick player presses before they have slid back.</summary>
    [Fact]
    public void TheButtonsAreInTheirPlaceAsSoonAsAWindowHasClosed()
    {
        game.Tap("Market_HUD(Clone)/Book");
        game.WaitFor(static () => WQUIManager.Instance!.TopWindow != null, "The book stays shut");
        game.Run(1f);
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
        // Short on purpose: the window has closed but the buttons are still on their way back. A
        // longer wait would no longer test the quick press.
        game.Run(0.2f);
        game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        Assert.NotNull(WQUIManager.Instance.TopWindow);
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
    }

    /// <summary>A quest that gets done in its own window leads on to the next one, whose window would cover whatever the player opens meanwhile.</summary>
    [Fact]
    public void NothingElseOpensBetweenAQuestAndTheNextOne()
    {
        var quests = WQQuestManager.Instance!;
        // Gets the earlier quest out of the way without rewards, so that the next one can be
        // started and finished at once.
        quests.CompleteQuest(quests.GetQuest("QST_Door_Litter")!, shouldGrantRewards: false);
        var quest = quests.GetQuest("QST_Door_Restock")!;
        quests.StartQuest(quest);
        quests.FastFinish(quest.tasks[0]);
        // Taken before the quest's window opens, while the book is at rest. Dividing by the unit
        // turns the scene position into the coordinates that TapAt takes.
        var book = game.Find("Market_HUD(Clone)/Book")!.Position / UIRoot.Unit;
        quests.ShowDialog(quest, null);
        game.Tap("QuestComplete(Clone)/Collect");
        // Puts the tap on the book into the gap after the finished quest's window and before the
        // next one's.
        game.Run(0.4f);
        game.TapAt(book.X, book.Y);
        game.Run(2f);
        var open = WQUIManager.Instance!.GetOpenDialogs().Where(static window => !window.IgnoreOpen).Select(static window => window.Owner.Name);
        // A "Book" in this list would mean that the tap got through, and an empty list that the
        // next quest never showed itself.
        Assert.Equal(["Quest(Clone)"], open);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void TheArrowNeverPointsAtSomethingUnseen()
    {
        var button = game.WaitFor("Market_HUD(Clone)/Storehouse");
        BouncyArrow.AttachArrow(button, ArrowDirection.Down, 0f, 0f);
        // The same wait that fades the buttons in AFadedButtonRespondsToTheFirstClick. Here the
        // arrow's target must keep its panel fully visible.
        game.Run(70f);
        Assert.Equal((button, 1f), (BouncyArrow.Target, button.GetInParents<Panel>()!.alpha));

        game.Tap("Market_HUD(Clone)/Storehouse");
        BouncyArrow.AttachArrow(game.WaitFor("StoreHousePanel(Clone)/Close"), ArrowDirection.Down, 0f, 0f);
        game.Run(1f);
        Assert.True(BouncyArrow.Instance!.Lead_Arrow.Active);
        // This dialog covers the storehouse window and with it the button the arrow points at, so
        // the arrow has to go although its target still exists.
        WQGenericMultifunctionDialog.Open("", "", "OK");
        game.Run(1f);
        Assert.False(BouncyArrow.Instance.Lead_Arrow.Active);
        BouncyArrow.RemoveArrow();
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
    }

    [Fact]
    public void TheArrowIsHiddenBesideAnOpenMenuButPointsAtItsLines()
    {
        JourneySteps.All["level"]("5");
        var menu = game.WaitFor("Market_HUD(Clone)/People").GetInChildren<Fold>()!;
        BouncyArrow.AttachArrow(game.Find("Market_HUD(Clone)/Storehouse"), ArrowDirection.Down, 0f, 0f);
        Assert.True(IsSeen());
        menu.Open();
        Assert.False(IsSeen());
        // The menu stays open and only the target changes, which shows that the arrow is hidden
        // because of where it points and not because a menu is open.
        BouncyArrow.AttachArrow(menu.GetInChildren<HudRow>()!.Owner, ArrowDirection.Down, 0f, 0f);
        Assert.True(IsSeen());
        menu.Close();
        BouncyArrow.RemoveArrow();

        bool IsSeen()
        {
            // The arrow is updated as the game runs, so its state is read a moment after each
            // change.
            game.Run(0.1f);
            return BouncyArrow.Instance!.Lead_Arrow.Active;
        }
    }

    /// <summary>Stories end every few minutes, and most pay some coins and experience.</summary>
    [Theory]
    [InlineData("QST_Mill", false)]
    [InlineData("QST_Door_Litter", true)]
    [InlineData("QST_Old_Stump", true)]
    [InlineData("QST_Post_Stairs", true)]
    public void FireworksAreForMoreThanSomeCoinsAndExperience(string id, bool isGreat)
    {
        var thanks = WQUIManager.Instance!.OpenCustomDialog<QuestCompleteDialog>()!;
        thanks.Setup(WQQuestManager.Instance!.GetQuest(id)!, WQQuestDialogType.COMPLETE, null);
        game.Run(0.7f);
        // Shine and fireworks go together: both for a great reward, neither for a small one. One
        // visible firework is enough, as they need not burst at the same moment.
        Assert.Equal((isGreat, isGreat), (thanks.shine.Active, thanks.fireworks.Any(static firework => firework.picture.Alpha > 0f)));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(5, 110)]
    [InlineData(15, 3000)]
    [InlineData(30, 60000)]
    public void TheHudShowsFourToEightButtonsAndNoneOverlap(int level, int praise)
    {
        JourneySteps.All["level"]($"{level}");
        // The level step takes the level itself, but this one takes a difference: with 40 praise
        // in the shared game and 110 wanted, it is given 70.
        JourneySteps.All["praise"]($"{praise - SuperMarketMgr.Instance.mPrise}");
        foreach (var hud in (string[])["Market_HUD(Clone)", "Farm_HUD(Clone)"])
        {
            Rest();
            // The market comes first and is already on screen. Its HUD is missing only for the
            // farm, and that sends the player there.
            if (game.Find(hud) == null)
            {
                game.Tap("Market_HUD(Clone)/Farm");
                game.WaitFor(hud + "/Market");
                game.Run(4f);
                Rest();
            }
            // At a height of 720 these are a 4:3 screen, a 16:9 screen and a very wide one.
            foreach (var width in (int[])[960, 1280, 1720])
            {
                game.Resize(width, 720);
                game.Run(0.7f);
                var touched = game.Find(hud)!.GetAllInChildren<Button>().FindAll(IsOnScreen);
                // Currency displays, the portrait and the buttons inside the book are left out,
                // but the book itself counts. "is var book" always matches and only gives the
                // result a name.
                var buttons = touched.FindAll(static button =>
                    button.GetInParents<WQHudResourceDisplay>() == null
                    && button.Owner.Name != "Who"
                    && button.GetInParents<QuestDoinker>() is var book
                    && (book == null || button.Owner == book.Owner));
                Assert.True(
                    buttons.Count is >= FewestButtons and <= MostButtons,
                    $"{hud} at level {level}: {string.Join(' ', buttons.Select(static button => button.Owner.Name))}");
                foreach (var one in buttons)
                    foreach (var other in buttons)
                        Assert.True(one == other || !Overlap(one, other), $"{one.Owner.Name} and {other.Owner.Name} at {width}");
            }
            game.Resize(1280, 720);
        }
        // The next case starts in the market and would not find its HUD from here.
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        game.Run(3f);
    }

    /// <summary>Lets everything that opens by itself open, and closes it.</summary>
    private void Rest()
    {
        // Closing one window can make room for the next in turn, so a single round would not be
        // enough.
        for (var i = 0; i < 3; i++)
        {
            game.Run(4f);
            JourneySteps.For(game)["close-dialogs"]("");
        }
        game.Run(1f);
    }

    /// <summary>The level at which an entry is there for good.</summary>
    private static int LevelOf(HudEntry entry) => Math.Max(entry.OpensAt, entry.AppearsAt);

    /// <summary>
    /// WayTo has to return the button itself. If it names another object, the player must go there
    /// first, and the button is not counted.
    /// </summary>
    private static bool IsOnScreen(Button button) =>
        button.Get<Collider>() is { Enabled: true } && Fold.WayTo(button.Owner) == button.Owner;

    private static bool Overlap(Button a, Button b)
    {
        var (one, other) = (a.Get<Collider>()!.WorldBounds, b.Get<Collider>()!.WorldBounds);
        // Round buttons may touch at their corners.
        var far = Vector3.Abs(one.Center - other.Center);
        // Boxes that just touch are half their summed sizes apart; 0.42 forgives a little more.
        // Two buttons of 100 need 84 between their centres, and being that far apart on one axis
        // is enough.
        var room = (one.Size + other.Size) * 0.42f;
        return far.X < room.X && far.Y < room.Y;
    }
}
