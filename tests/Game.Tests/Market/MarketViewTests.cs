/*
 * Tests the open market as the player sees it: prizes, speech bubbles, camera moves, zooming and
 * the pause for decorating. One started game serves the whole class, so a test that needs a
 * certain camera size sets it first, and some tests restore the view or components they changed.
 * Input goes through InputQueue or direct calls, then GameDriver runs the game for a while, and
 * the test compares positions, sizes or texts.
 */
using System.Numerics;
using QX.Vdk.VLocalization;
using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

/// <summary>What the market shows while it is open: prizes, the view, and the pause for decorating.</summary>
public sealed class MarketViewTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void EveryPrizeHasANameAndAPicture()
    {
        var tables = MarketConfManager.instance!;
        // Joins the ordinary and the seasonal prize lists with the store's currencies, which have
        // no category of their own and count as props here.
        var prizes = tables.luckDrawCategoryConfList
            .Concat(tables.luckDrawCategoryConfList_Summer)
            .Concat(tables.luckDrawCategoryConfList_ValentineDay)
            .Select(static prize => (prize.category, prize.commodityID))
            .Concat(IAPManager_New.StoreCurrencyList.Select(static row => (CommodityCategory.Prop, row.id)));
        foreach (var (category, id) in prizes)
        {
            MarketTools.GetIcon(category, $"{id}", out var name, out var icon, out _);
            Assert.False(string.IsNullOrEmpty(name), $"{category} {id} has no name");
            Assert.True(WQUIManager.Instance!.GetAtlasForSpriteName(icon) != null, $"{category} {id}: there is no picture {icon}");
        }
    }

    [Fact]
    public void TheGreeterWelcomesCustomersWithASpeechBubble()
    {
        var greeter = SceneObject.FindFirst<MarketRitualGirlCtrl>()!;
        game.WaitFor(() => greeter.BubbleObj.Owner.Active, "She greets nobody", 60f);
        Assert.NotEqual("", greeter.BubbleObj.desc.Text);
        game.WaitFor(() => !greeter.BubbleObj.Owner.Active, "She never stops", 5f);
    }

    [Fact]
    public void TodaysIncomeDoesNotIncludeYesterdays()
    {
        SuperMarketMgr.AddIncome(1_000_000);
        // Moves the recorded day back by one, so that the next income falls on a new day. The
        // upper limit leaves room for sales in the meantime but is far below the million from
        // before.
        SuperMarketMgr.Instance.IncomeDay--;
        SuperMarketMgr.AddIncome(7);
        Assert.InRange(SuperMarketMgr.Instance.mTodayIncome, 7, 100_000);
    }

    [Fact]
    public void TheCameraMovesAndZoomsToAGivenShelf()
    {
        var market = SuperMarket.Instance!;
        var shelf = market.shelfList[0].Owner;
        var arrived = 0;
        market.CameraFollow(shelf, 0.5f, callback: () => arrived++, zoom: (1.1f, 1.5f));
        game.Run(1f);
        // The callback must come exactly once, not merely at least once.
        Assert.Equal(1, arrived);
        Assert.Equal(1.5f, WQUIManager.Instance!.HudCamera!.size);
        Assert.True(MathF.Abs(shelf.Position.X) < 0.01f, "The shelf is not in the middle");
    }

    /// <summary>The player was just led somewhere, and plays on.</summary>
    [Fact]
    public void TheViewComesBackAfterAPieceOfTheVaneWasPutUp()
    {
        var ground = MarketDragBg.instance!;
        WQUIManager.Instance!.HudCamera!.size = 1f;
        // Moves the view away first, so that the game has to move it to show the new piece.
        ground.Pan(new Vector2(-600f, 0f));
        JourneySteps.For(game)["close-dialogs"]("");
        var (before, vane) = (ground.target.LocalPosition, SceneObject.FindFirst<ShopVane>()!);
        var piece = vane.pieces[0];
        // Worked out before the piece appears, hence the + 1. Taking the text from VLoc keeps the
        // test independent of the wording.
        var count = VLoc.T2("Dialogs", "Hud_VanePieces", "count", vane.pieces.Count(static other => other.Active) + 1, "total", vane.pieces.Length);
        // The flag named after the piece is what makes the game put it up.
        InventoryHelper.SetFlag(piece.Name + "xp", 1);
        game.WaitFor(() => piece.Active, "Nobody puts it up", 60f);
        game.Run(2f);
        // Makes sure that the view really moved. Otherwise its return to the old place below would
        // prove nothing.
        Assert.NotEqual(before, ground.target.LocalPosition);
        Attention.NoteLead();
        game.WaitFor(() => SceneObject.FindAll<InfoToaster>().Exists(toaster => toaster.Description == count), "Nobody says how many pieces there are", 2f);
        game.Run(5f);
        Assert.Equal(before, ground.target.LocalPosition);
        // Later tests in this class share the view.
        ground.GoHome();
        game.Run(1f);
    }

    /// <summary>The player may be about to press a button, such as the one for the rush hour.</summary>
    [Fact]
    public void APieceOfTheVaneThatIsInViewAnywayMovesNeitherTheViewNorTheButtons()
    {
        var (ground, vane) = (MarketDragBg.instance!, SceneObject.FindFirst<ShopVane>()!);
        JourneySteps.For(game)["close-dialogs"]("");
        ground.GoHome();
        game.Run(1f);
        // Takes a different piece from the test above, as both run in the same game.
        var (before, piece) = (ground.target.LocalPosition, vane.pieces[1]);
        InventoryHelper.SetFlag(piece.Name + "xp", 1);
        game.WaitFor(() => piece.Active, "Nobody puts it up", 60f);
        game.Run(1f);
        // The second value shows that the buttons have not been moved out of the way.
        Assert.Equal((before, false), (ground.target.LocalPosition, MarketHUDTweenManager.Instance!.beenTweenOut));
        // Nor does it take back how the player moves the view meanwhile.
        ground.Pan(new Vector2(-100f, 0f));
        var chosen = ground.target.LocalPosition;
        game.Run(5f);
        Assert.Equal(chosen, ground.target.LocalPosition);
    }

    [Fact]
    public void TheWheelZoomsWithinLimits()
    {
        var camera = WQUIManager.Instance!.HudCamera!;
        const float ShownFirst = 1f;
        camera.size = ShownFirst;
        var (near, far) = (SuperMarket.LeastCameraSize, SuperMarket.LargestCameraSize);
        // Some systems report a quick push as many turns at once.
        foreach (var (turn, limit) in ((float, float)[])[(1f, ShownFirst), (-1f, far), (1f, near), (-20f, far)])
        {
            // Thirty turns are enough to reach a limit, and the remaining ones show that the size
            // stays there.
            for (var i = 0; i < 30; i++)
            {
                InputQueue.Add(new InputEvent(InputKind.Wheel, new Vector2(Screen.Width, Screen.Height) / 2f, Delta: turn));
                game.Run(0.1f);
            }
            Assert.Equal(limit, camera.size);
        }
    }

    [Fact]
    public void ZoomingWithTheWheelKeepsThePointUnderTheMouseInPlace()
    {
        var camera = WQUIManager.Instance!.HudCamera!;
        var ground = MarketDragBg.instance!.target;
        var pointer = new Vector3(Screen.Width * 0.55f, Screen.Height * 0.45f, 0f);
        Vector3 under = default;
        camera.size = 1.5f;
        // Tries several times, as a reward that flies past under the pointer takes the wheel.
        for (var tries = 0; tries < 5 && camera.size >= 1.4f; tries++)
        {
            game.Run(0.1f);
            // Remembers the point in the ground's own coordinates, which stay the same while the
            // view moves. It is read again before each attempt, because the view may have changed
            // since the last one.
            under = ground.ToLocal(camera.ScreenToWorld(pointer));
            InputQueue.Add(new InputEvent(InputKind.Wheel, new Vector2(pointer.X, pointer.Y), Delta: 1f));
            game.Run(1f);
        }
        Assert.True(camera.size < 1.4f, "The wheel does not zoom");
        var now = camera.WorldToScreen(ground.ToWorld(under));
        // Converted back to the screen, the point may be at most 6 pixels from the pointer.
        Assert.InRange(Vector2.Distance(new Vector2(now.X, now.Y), new Vector2(pointer.X, pointer.Y)), 0f, 6f);
    }

    [Fact]
    public void EveryHallHasValidDragLimits()
    {
        for (var level = 1; level <= 10; level++)
        {
            var ground = Assets.Load<SceneObject>("supermarket/Market_LV_" + level)!.GetInChildren<MarketDragBg>(includeInactive: true)!;
            // The two components of a border are not two directions but two separate limits, since
            // the target's X is compared with both. A lower limit may equal the upper one, and
            // then that direction is fixed.
            foreach (var pick in (Func<Vector2, float>[])[static b => b.X, static b => b.Y])
            {
                Assert.True(pick(ground.leftBorder) <= pick(ground.rightBorder), $"Level {level} cannot be dragged sideways");
                Assert.True(pick(ground.downBorder) <= pick(ground.upBorder), $"Level {level} cannot be dragged up and down");
                Assert.InRange(ground.target.LocalPosition.X, pick(ground.leftBorder), pick(ground.rightBorder));
            }
        }
    }

    [Fact]
    public void TheMarketStandsStillWhileThePlayerDecorates()
    {
        var market = SuperMarket.Instance!;
        // Needs a customer who is present, as somebody inactive would stand still anyway.
        game.WaitFor(() => market.Buyers.Any(b => b.Owner.Active), "Nobody comes", 30f);
        var customer = market.Buyers.First(b => b.Owner.Active);
        MarketNotifications.RaiseDecorateEditorMode(true);
        var place = customer.Owner.LocalPosition;
        game.Run(3f);
        Assert.Equal(place, customer.Owner.LocalPosition);
        Assert.Equal(DecorateMode.Decorate, market.curDecorateMode);

        MarketNotifications.RaiseDecorateEditorMode(false);
        // Long enough for a customer who happens to be waiting to walk on. This shows that the
        // market continues after the pause.
        game.Run(6f);
        Assert.NotEqual(place, customer.Owner.LocalPosition);
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void SpeechBubblesStackOrWaitInsteadOfOverlapping()
    {
        var market = SuperMarket.Instance!;
        WQUIManager.Instance!.HudCamera!.size = SuperMarket.LargestCameraSize;
        var others = market.Owner.GetAllInChildren<KeepsClear>(includeInactive: true).Where(static b => !b.isFixed).ToList();
        // Bubbles of other people would compete for the same space and change the result. They are
        // switched on again at the end.
        others.ForEach(static b => b.Enabled = false);
        var speakers = new List<MarketNpcBuyer>();
        for (var i = 0; i < 3; i++)
        {
            var speaker = EngineObject.Instantiate(market.buyer, market.PathMgr.Huojia);
            // The three speakers stand in the same spot and are disabled, so that their bubbles
            // must compete and nobody walks away.
            speaker.Owner.LocalPosition = new Vector3(60f, 100f, 0f);
            speaker.Enabled = false;
            speaker.Bubble!.Say("Hello!", showText: true);
            speakers.Add(speaker);
        }
        game.Run(1.5f);
        var bubbles = speakers.ConvertAll(static s => s.Bubble!.Owner);
        // Two bubbles fit above each other, and the third stays invisible until there is room.
        Assert.Equal([1f, 1f, 0f], bubbles.Select(static b => MathF.Round(b.Get<Panel>()!.alpha, 2)));
        Assert.True(bubbles[1].LocalPosition.Y - bubbles[0].LocalPosition.Y >= 60f, "One covers the other");

        // Removing the first speaker frees a place, which the waiting bubble must then take.
        EngineObject.DestroyNow(speakers[0].Owner);
        game.Run(1.5f);
        Assert.Equal(1f, bubbles[2].Get<Panel>()!.alpha, 0.01f);
        EngineObject.DestroyNow(speakers[1].Owner);
        EngineObject.DestroyNow(speakers[2].Owner);
        // Some of the people may have left and been destroyed during the test, so their bubbles
        // are passed over.
        others.Where(static b => b != null).ToList().ForEach(static b => b.Enabled = true);
    }
}
