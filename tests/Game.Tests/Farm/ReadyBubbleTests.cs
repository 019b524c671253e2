/*
 * Checks the bubbles that float over things ready to be collected: how many are large, what a
 * crowd of them looks like, and what a click near them hits. The tests spawn bubbles over bare
 * scene objects, let the game run until sizes settle, and then read Share and the scale of the
 * picture. One started game is shared by the class, so several tests destroy what they placed or
 * close what they opened. Positions on the screen are worked out from the camera before a tap.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

public sealed class ReadyBubbleTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void OnlySixReadyBubblesAreLargeAtOnce()
    {
        game.GoToTheFarm();
        var manager = WQGuitarPickManager.Instance!;
        var things = Enumerable.Range(0, 16).Select(static i => new SceneObject($"Thing {i}") { Position = new Vector3(-700f + 90f * i, 0f, 0f) }).ToList();
        var bubbles = things.ConvertAll(thing => manager.SpawnPick(thing, 0f, "coin")!.Get<WQUIFollowTarget>()!);
        game.Run(1f);
        Assert.Equal(6, CountLarge());
        // Remembers which six are large, since a right count alone would not show bubbles swapping
        // places from one moment to the next.
        var large = bubbles.FindAll(static one => one.Share == 1f);
        game.Run(2f);
        Assert.Equal(large, bubbles.FindAll(static one => one.Share == 1f));

        int CountLarge() => manager.GetReadyPicks().Count(static pick => pick.Get<WQUIFollowTarget>()!.Share == 1f);
    }

    [Fact]
    public void ManyReadyBubblesRestButTakeTheSameClicks()
    {
        game.GoToTheFarm();
        WQRtsCameraController.Instance!.FocusAtLocation(Vector3.Zero, 0f, null, 1f);
        game.Run(2f);
        var manager = WQGuitarPickManager.Instance!;
        var things = Enumerable.Range(0, 9).Select(static i => new SceneObject($"Thing {i}") { Position = new Vector3(-400f + 100f * i, 0f, 0f) }).ToList();
        var bubbles = things.ConvertAll(thing => manager.SpawnPick(thing, 0f, "coin")!.Get<WQUIFollowTarget>()!);
        var touches = 0;
        // Thing 4 stands at -400 + 4 × 100 = 0, in the middle of the view.
        bubbles[4].Get<WQGuitarPick>()!.ClickHandler += () => touches++;
        game.Run(1f);
        // The size on the screen comes from both factors, so their product is compared: half of a
        // large bubble, to two decimals.
        Assert.All(bubbles, static one => Assert.Equal(0.5f, one.Share * one.picture!.LocalScale.X, 2));

        var place = bubbles[4].Owner.LocalPosition;
        // The tap lands 55 units above the place of the bubble, and has to count although the
        // picture is small.
        game.TapAt(place.X, place.Y + 55f);
        Assert.Equal(1, touches);
        game.Run(1f);
        Assert.Equal([bubbles[4]], bubbles.FindAll(static one => one.picture!.LocalScale.X == 1f));

        // Six of the nine go, which leaves the bubbles with index 6 to 8. So few may be large
        // again.
        manager.GetReadyPicks()[..^3].ForEach(static pick => pick.Remove());
        game.Run(1f);
        Assert.All(bubbles[6..], static one => Assert.Equal(1f, one.picture!.LocalScale.X));
    }

    [Fact]
    public void AFullPailNeedsNoBubbleWhereMuchIsReady()
    {
        game.GoToTheFarm();
        var manager = WQGuitarPickManager.Instance!;
        WQRtsCameraController.Instance!.FocusAtLocation(Vector3.Zero, 0f, null, 1f);
        var cow = FullFarm.Place("Cow_Basic_01", new Vector3(1f, 0f, -3f) * WQObstructionManager.tileSize).Get<MillStage>()!;
        cow.StartMill();
        // Ends the cow's work early, so that its bubble comes within the 8 seconds below.
        cow.OnPayToRush(0, 0, 1);
        var things = Enumerable.Range(0, 9).Select(static i => new SceneObject($"Thing {i}") { Position = new Vector3(-400f + 100f * i, 0f, 200f) }).ToList();
        things.ForEach(thing => manager.SpawnPick(thing, 0f, "coin"));
        game.Run(8f);
        var bubble = manager.GetPicksAttachedToObject(cow.Owner).Single();
        // The bubble still exists and is attached to the cow, but its picture has shrunk to
        // nothing and the glint shows instead.
        Assert.Equal((0f, true), (bubble.Get<WQUIFollowTarget>()!.picture!.LocalScale.X, bubble.glint!.Active));
        SceneObject.DestroyNow(cow.Owner);
        things.ForEach(SceneObject.DestroyNow);
    }

    [Fact]
    public void OneSignSpeaksForAllHungryHensSideBySide()
    {
        game.GoToTheFarm();
        var hens = new[] { 4f, 6f }.Select(static x => FullFarm.Place("Chicken_Basic_01", new Vector3(x, 0f, 12f) * WQObstructionManager.tileSize)).ToList();
        game.Run(0.5f);
        // The hens stand two cells apart, and the first one asks for both.
        Assert.Equal([true, false], hens.Select(IsAsking));
        hens[0].Get<MillStage>()!.StartMill();
        game.Run(0.5f);
        // Once the first hen is fed, the sign has to pass to the one that is still hungry.
        Assert.True(IsAsking(hens[1]));
        hens.ForEach(SceneObject.DestroyNow);

        static bool IsAsking(SceneObject hen) => hen.GetInChildren<HungerSign>()!.sign.Active;
    }

    [Fact]
    public void AClickOnTheNoticeBoardDoesNotHarvestTheCornBeforeIt()
    {
        game.GoToTheFarm();
        WQRtsCameraController.Instance!.ShowStart();
        var corn = FullFarm.Place("Corn_Crop_01", new Vector3(-1f, 0f, -3f) * WQObstructionManager.tileSize).Get<MillStage>()!;
        corn.StartMill();
        corn.OnPayToRush(0, 0, 1);
        for (var i = 0; i < 9; i++)
            WQGuitarPickManager.Instance!.SpawnPick(new SceneObject($"Thing {i}") { Position = new Vector3(-400f + 100f * i, 0f, 200f) }, 0f, "coin");
        game.Run(8f);
        var board = Camera.Main!.WorldToScreen(game.Find("NoticeBoard")!.Position + new Vector3(0f, 20f, 0f));
        Assert.Same(game.Find("NoticeBoard"), EntityTouchController.MeantAt(new Vector2(board.X, board.Y)));
        // The pointer gets there across the corn.
        var field = Camera.Main.WorldToScreen(corn.Owner.Position);
        // Moves the pointer by one pixel per frame, 41 steps in all, so that the corn has every
        // chance to claim it before the tap.
        for (var way = -20f; way <= 20f; way++)
        {
            InputQueue.Add(new InputEvent(InputKind.PointerMove, new Vector2(field.X, field.Y + way)));
            game.Run(1f / 60f);
        }
        // The camera gives pixels from a corner of the screen, but TapAt wants units from its
        // middle. With 2 pixels per unit, 100 pixels right of the middle become 50.
        var place = (new Vector2(board.X, board.Y) - new Vector2(Screen.Width, Screen.Height) / 2f) / Screen.PixelsPerUnit;
        game.TapAt(place.X, place.Y);
        game.WaitFor("NoticeBoard(Clone)");
        // The corn still waits for its tap, so the click on the board has not harvested it.
        Assert.True(corn.Tap);
        JourneySteps.For(game)["close-dialogs"]("");
    }

    [Fact]
    public void AReadyBubbleStaysVisibleAndClickableBesideANotice()
    {
        game.GoToTheFarm();
        var touches = 0;
        var sign = WQGuitarPickManager.Instance!.SpawnPick(new SceneObject("Thing"), 0f, "coin")!;
        sign.ClickHandler += () => touches++;
        WQRtsCameraController.Instance!.FocusAtLocation(Vector3.Zero, 0f, null, 1f);
        game.Run(2f);
        ToasterHelper.ShowGenericActionToaster("The silo is full.", "Make room", null, 5f);
        game.Run(1f);
        Assert.True(sign.Owner.ActiveInHierarchy);
        var middle = new Vector3(Screen.Width, Screen.Height, 0f) / 2f;
        // The bubble is drawn by the camera of its own layer, so that camera has to convert the
        // place, not the one that shows the farm.
        var seen = (Camera.Showing(sign.Owner.Layer)!.WorldToScreen(sign.Icon!.Owner.Position) - middle) / Screen.PixelsPerUnit;
        var place = new Vector2(seen.X, seen.Y);
        // No hand is quite still.
        game.DragAt(place, place + Vector2.One);
        Assert.Equal(1, touches);
    }
}
