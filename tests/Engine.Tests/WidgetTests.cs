using System.Numerics;

namespace Shopvane.Tests;

public class WidgetTests : EngineTest
{
    private readonly SceneObject root;

    public WidgetTests()
    {
        Screen.SetSize(1280, 720);
        root = new SceneObject("UIRoot") { Layer = "UI" };
        root.Add<UIRoot>();
        new SceneObject("Camera", root).Add<Camera>().bothSides = true;
        Recorder.Steps.Clear();
    }

    [Fact]
    public void RapidTapsLeaveAButtonAtItsOriginalSize()
    {
        var o = Box("button", 0, 0);
        var button = o.Add<Button>();
        for (var i = 0; i < 12; i++)
        {
            button.OnPress(true);
            Frames(3, 0.02f);
            button.OnPress(false);
            Frames(2 + i % 5, 0.02f);
        }
        Frames(30, 0.02f);
        Assert.Equal(Vector3.One, o.LocalScale);
    }

    [Fact]
    public void ButtonReplacingAnotherIgnoresRapidTapsUntilTheyPause()
    {
        var clicks = new List<string>();
        var (first, second, aside) = (Box("collect", 0, 0), Box("go", 0, 0), Box("other", 300, 0));
        second.Active = false;
        first.Add<Button>().OnClicked = () =>
        {
            clicks.Add("collect");
            (first.Active, second.Active) = (false, true);
        };
        second.Add<Button>().OnClicked = () => clicks.Add("go");
        aside.Add<Button>().OnClicked = () => clicks.Add("other");
        for (var i = 0; i < 10; i++)
            Tap(0f);
        Assert.Equal(["collect"], clicks);
        Tap(300f);
        Frames(30);
        Tap(0f);
        Tap(0f);
        Assert.Equal(["collect", "other", "go", "go"], clicks);

        void Tap(float x)
        {
            Frames(8);
            Point(InputKind.PointerDown, x, 0f);
            Frames();
            Point(InputKind.PointerUp, x, 0f);
            Frames();
        }
    }

    [Fact]
    public void ClosingAWindowByDoubleClickPressesNoButtonBehindIt()
    {
        var (clicks, taps, drags) = (0, 0, 0);
        var (close, behind) = (Box("close", 0, 0, -10f), Box("behind", 0, 0));
        close.Add<Button>().OnClicked = () =>
        {
            close.Active = false;
            Pointer.NoteChange();
        };
        behind.Add<Button>().OnClicked = () => clicks++;
        Gestures.Happened += Count;
        Frames(30);
        Click();
        Click();
        Assert.Equal((0, 1), (clicks, taps));

        // The world can be dragged at once, and after a moment even quick clicks reach the button behind.
        Point(InputKind.PointerDown, 0f, 0f);
        Point(InputKind.PointerMove, 90f, 0f);
        Point(InputKind.PointerUp, 90f, 0f);
        Frames(30);
        Assert.Equal((0, 1), (clicks, drags));
        Click();
        Click();
        Gestures.Happened -= Count;
        Assert.Equal(2, clicks);

        void Count(Gesture gesture)
        {
            taps += gesture.Kind == GestureKind.Tap ? 1 : 0;
            drags += gesture.Kind == GestureKind.DragBegin ? 1 : 0;
        }

        void Click()
        {
            Point(InputKind.PointerDown, 0f, 0f);
            Frames();
            Point(InputKind.PointerUp, 0f, 0f);
            Frames();
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void ATapUnfoldsAMenuHoweverQuickItIs(int frames)
    {
        var (sign, menu) = (Box("sign", 0, 0), Box("menu", 0, 200));
        var fold = menu.Add<Fold>();
        (fold.button, fold.panel) = (sign, menu.Add<Panel>());
        sign.Add<Button>().OnClicked = fold.Toggle;
        Frames(30);
        var isOpen = new List<bool>();
        foreach (var y in (int[])[0, 200, -200, 0, 0])
        {
            Point(InputKind.PointerDown, 0f, y);
            Frames(frames);
            Point(InputKind.PointerUp, 0f, y);
            Frames(30);
            isOpen.Add(fold.IsOpen);
        }
        Assert.Equal([true, true, false, true, false], isOpen);
    }

    [Fact]
    public void ADoubleClickOpensOrClosesAMenuAndHitsNothingBehindIt()
    {
        var (sign, menu) = (Box("sign", 0, 0), Box("menu", 0, 0, -10f));
        var fold = menu.Add<Fold>();
        (fold.button, fold.panel) = (sign, menu.Add<Panel>());
        fold.panel.alpha = 0f;
        (sign.Add<Button>().OnClicked, menu.Add<Button>().OnClicked) = (fold.Toggle, fold.Close);
        Frames(60);
        foreach (var isOpen in (bool[])[true, false])
        {
            for (var i = 0; i < 2; i++)
            {
                Point(InputKind.PointerDown, 0f, 0f);
                Frames(3);
                Point(InputKind.PointerUp, 0f, 0f);
                Frames(3);
            }
            Frames(60);
            Assert.Equal(isOpen, fold.IsOpen);
        }
    }

    /// <summary>While the game loads, a frame may take a second.</summary>
    [Theory]
    [InlineData(0.9, true)]
    [InlineData(0.1, false)]
    public void AfterASlowFrameTapsAreJudgedByWhenTheyHappened(double secondsBetween, bool isMeant)
    {
        var clicks = 0;
        var (first, second) = (Box("go on", 0, 0), Box("sign in", 0, 0));
        second.Active = false;
        first.Add<Button>().OnClicked = () => (first.Active, second.Active) = (false, true);
        second.Add<Button>().OnClicked = () => clicks++;
        Tap(0.0);
        Frames();
        Tap(1.0 - secondsBetween);
        Frames(1, 1f);
        Assert.Equal(isMeant, clicks == 1);

        void Tap(double age)
        {
            InputQueue.Add(new InputEvent(InputKind.PointerDown, new Vector2(640f, 360f), Age: age));
            InputQueue.Add(new InputEvent(InputKind.PointerUp, new Vector2(640f, 360f), Age: age));
        }
    }

    [Fact]
    public void WhoeverHitsEverythingInTurnAgreesToNoBill()
    {
        var bills = 0;
        var (buy, pay) = (Box("buy", -300, 0), Box("pay", 300, 0));
        buy.Add<Button>();
        var button = pay.Add<Button>();
        (button.needsPause, button.OnClicked) = (true, () => bills++);
        Frames(60);
        Click(-300f);
        Click(300f);
        Assert.NotEqual(0f, pay.LocalEuler.Z);
        Strike();
        Strike();
        Assert.Equal(0, bills);
        Frames(60);
        Click(300f);
        Assert.Equal(1, bills);
        Frames(60);
        Strike();
        Assert.Equal(2, bills);
        // The next frame took a second, but the keys were hit in quick succession.
        Strike(age: 0.8, frameSeconds: 1f);
        Assert.Equal(2, bills);

        void Click(float x)
        {
            Point(InputKind.PointerDown, x, 0f);
            Point(InputKind.PointerUp, x, 0f);
            Frames(6);
        }

        void Strike(double age = 0.0, float frameSeconds = 0.02f)
        {
            InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: Key.Space, Age: age));
            InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: Key.Space));
            Frames(1, frameSeconds);
            Pointer.Tap(pay);
            Frames(6);
        }
    }

    /// <summary>Nobody reacts to a new sight in less than a quarter of a second, but who has opened a window may know it by heart.</summary>
    [Theory]
    [InlineData(60, 5, 0.02f, 0)]
    [InlineData(60, 20, 0.02f, 2)]
    [InlineData(20, 5, 0.02f, 2)]
    [InlineData(60, 1, 0.4f, 0)]
    public void AWindowThatComesByItselfTakesNoDoubleClickThatWasMeantForTheWorld(int framesBefore, int framesAfter, float frameSeconds, int expected)
    {
        var clicks = 0;
        var (window, beside) = (Box("window", 0, 0), Box("beside", 300, 0));
        (window.Active, window.Add<Button>().OnClicked) = (false, () => clicks++);
        beside.Add<Button>();
        Frames(60);
        Click(300f);
        Frames(framesBefore);
        window.Active = true;
        Pointer.NoteNews(window);
        Frames(framesAfter, frameSeconds);
        Click(0f);
        Frames(9);
        Click(0f);
        Assert.Equal(expected, clicks);

        void Click(float x)
        {
            Point(InputKind.PointerDown, x, 0f);
            Point(InputKind.PointerUp, x, 0f);
            Frames();
        }
    }

    [Fact]
    public void ButtonIgnoresTapsInTheFrameItAppears()
    {
        var clicks = new List<string>();
        var (open, opened) = (Box("open", 0, 0), Box("opened", 300, 0));
        opened.Active = false;
        open.Add<Button>().OnClicked = () => opened.Active = true;
        opened.Add<Button>().OnClicked = () => clicks.Add("opened");
        Tap(0f);
        Tap(300f);
        Frames();
        Assert.Empty(clicks);
        Tap(300f);
        Frames();
        Assert.Single(clicks);

        // An object that is no button can be touched at once, and has started by then.
        clicks.Clear();
        open.Get<Button>()!.OnClicked = () => Box("pickup", 0, 0, -10).Add<Pickup>().taken = clicks;
        Tap(0f);
        Tap(0f);
        Frames();
        Assert.Equal(["ready", "taken"], clicks);

        static void Tap(float x)
        {
            Point(InputKind.PointerDown, x, 0f);
            Point(InputKind.PointerUp, x, 0f);
        }
    }

    private sealed class Pickup : Component
    {
        public List<string> taken = [];

        public override void Start() => taken.Add("ready");

        [Callable]
        public void OnClick() => taken.Add("taken");
    }

    [Fact]
    public void TheNearestColliderTakesTheTouchAndKeepsIt()
    {
        var log = new List<string>();
        void Listen(SceneObject o)
        {
            var listener = ClickListener.Of(o);
            listener.Pressed = (who, down) => log.Add($"{who.Name}.press {down}");
            listener.Clicked = who => log.Add($"{who.Name}.click");
            listener.Dropped = (who, what) => log.Add($"{who.Name}.drop {what.Name}");
        }
        Listen(Box("far", 0, 0, 10));
        Listen(Box("near", 0, 0, -10));
        Listen(Box("other", 300, 0));

        Point(InputKind.PointerDown, 0, 0);
        Point(InputKind.PointerUp, 0, 0);
        Frames();
        Assert.Equal(["near.press True", "near.press False", "near.click"], log);

        log.Clear();
        Point(InputKind.PointerDown, 0, 0);
        Point(InputKind.PointerMove, 300, 0);
        Point(InputKind.PointerUp, 300, 0);
        Frames();
        Assert.Equal(["near.press True", "near.press False", "other.drop near"], log);

        // A button that appears under a resting finger doesn't take its tap.
        log.Clear();
        Point(InputKind.PointerDown, 0, 0);
        Frames();
        Listen(Box("late", 0, 0, -20));
        Point(InputKind.PointerUp, 0, 0);
        Frames();
        Assert.Equal(["near.press True", "near.press False", "near.click"], log);
    }

    [Fact]
    public void WorldGesturesReportFingerUpBeforeTap()
    {
        var kinds = new List<GestureKind>();
        Gestures.Happened += g => kinds.Add(g.Kind);
        Point(InputKind.PointerDown, 0, 0);
        Frames();
        Point(InputKind.PointerUp, 0, 0);
        Frames();
        kinds.RemoveAll(k => k == GestureKind.Hover);
        Assert.Equal([GestureKind.FingerDown, GestureKind.FingerUp, GestureKind.Tap], kinds);

        kinds.Clear();
        Point(InputKind.PointerDown, 0, 0);
        Frames(30);
        Point(InputKind.PointerUp, 0, 0);
        Frames();
        kinds.RemoveAll(k => k == GestureKind.Hover);
        Assert.Equal([GestureKind.FingerDown, GestureKind.LongPress, GestureKind.FingerUp], kinds);
    }

    [Fact]
    public void PartsClippedByAPanelCannotBeTouched()
    {
        var panel = new SceneObject("Panel", root);
        var clip = panel.Add<Panel>();
        (clip.clips, clip.clip) = (true, new Rect(-200, -200, 200, 400));
        Box("inside", 0, 0).SetParent(panel);
        Assert.Equal("inside", Pointer.Find(new Vector2(620, 360), out _, out _)?.Name);
        Assert.Null(Pointer.Find(new Vector2(660, 360), out _, out _));
    }

    [Fact]
    public void DelayedTweenStartsFromCurrentValueAndLaterTweenWins()
    {
        var o = new SceneObject("A");
        var done = "";
        Tween.X(o, 10f, 0.1f).After(0.1f).With(Ease.Linear).Then(() => done += "first ");
        Frames(2);
        o.LocalPosition = new Vector3(5, 7, 0);
        Frames(6);
        Assert.InRange(o.LocalPosition.X, 7f, 9f);
        Assert.Equal(7f, o.LocalPosition.Y);
        Tween.X(o, 0f, 0.02f).Then(() => done += "second ");
        Frames(5);
        Assert.Equal(0f, o.LocalPosition.X);
        Assert.Equal("second first ", done);
    }

    [Fact]
    public void RealTimeTweensRunWhileTheGameIsPaused()
    {
        Clock.TimeScale = 0f;
        var (dialog, customer) = (new SceneObject("D"), new SceneObject("C"));
        Tween.X(dialog, 1f, 0.1f).InRealTime();
        Tween.X(customer, 1f, 0.1f);
        Frames(10);
        Assert.Equal((1f, 0f), (dialog.LocalPosition.X, customer.LocalPosition.X));
    }

    [Fact]
    public void AnObjectsScaleEqualsItsDrawnSize()
    {
        var o = new SceneObject("Box", root) { LocalScale = new Vector3(200, 50, 1), LocalPosition = new Vector3(100, 0, 0) };
        o.Add<ColorBox>();
        Frames();
        var vertices = SceneDrawing.List.Vertices.ToArray();
        Assert.Empty(Errors);
        Assert.Equal(4, vertices.Length);
        // The window is 1280 units wide and goes from -1 to 1.
        Assert.Equal(200f / 640f, vertices.Max(v => v.X) - vertices.Min(v => v.X), 4);
        Assert.Equal(50f / 360f, vertices.Max(v => v.Y) - vertices.Min(v => v.Y), 4);
        Assert.Equal(new Vector3(200, 50, 0), WidgetBounds.Of(o, root).Size, (a, b) => (a - b).Length() < 0.01f);
    }

    // Without fonts, every letter is 0.6 wide.
    [Theory]
    [InlineData("aaa bbb ccc ddd", 70f, 42f)]
    [InlineData("aaaaaaaaaa bb cc", 80f, 60f)]
    [InlineData("aaa bb I cccc ddd", 80f, 60f)]
    [InlineData("进度存好了。请你休息，我来卖。", 80f, 54f)]
    [InlineData("熟了的地里，每位客人都能摘。", 66f, 48f)]
    [InlineData("先修好屋顶，朋友们才能来。", 60f, 42f)]
    [InlineData("牛奶闻起来真不错。", 48f, 30f)]
    [InlineData("“今天晴。”他说。", 48f, 36f)]
    [InlineData("この通り、にぎやかになったね。", 70f, 60f)]
    public void CentredTextWrapsIntoBalancedLinesWithoutSplittingWords(string text, float width, float longest)
    {
        var label = new SceneObject("Text", root) { LocalScale = new Vector3(10f) }.Add<Label>();
        (label.Text, label.width) = (text, width);
        Assert.Equal(2, label.LineCount);
        Assert.Equal(longest, label.PrintedSize.X, 2f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ScrollBarScrollsALongListAndHidesForAShortOne(bool sideways)
    {
        var place = new SceneObject("List", root);
        place.Add<Panel>().clip = sideways ? new Rect(-100f, -50f, 200f, 100f) : new Rect(-50f, -100f, 100f, 200f);
        var content = new SceneObject("Content", place);
        var box = new SceneObject("Box", content)
        {
            LocalScale = Long(800f), LocalPosition = sideways ? new Vector3(300f, 0f, 0f) : new Vector3(0f, -300f, 0f),
        };
        box.Add<ColorBox>();
        place.Add<BoxCollider>().size = new Vector3(100f, 100f, 0f);
        var list = place.Add<DraggablePanel>();
        (list.content, list.horizontal, list.vertical) = (content, sideways, !sideways);

        var bar = Box("Bar", 200f, 0f, size: 200f);
        if (sideways)
            bar.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2f);
        var scroll = bar.Add<ScrollBar>();
        (scroll.list, scroll.height, scroll.shown) = (list, 200f, new SceneObject("Shown", bar));
        scroll.thumb = new SceneObject("Thumb", scroll.shown);
        Frames();
        Assert.Equal((50f, 75f), (scroll.thumb.LocalScale.Y, scroll.thumb.LocalPosition.Y));

        var end = sideways ? new Vector2(290f, 0f) : new Vector2(200f, -90f);
        Point(InputKind.PointerDown, end.X, end.Y);
        Point(InputKind.PointerUp, end.X, end.Y);
        Frames(60);
        Assert.Equal(-75f, scroll.thumb.LocalPosition.Y, 0.1f);
        Assert.Equal(600f, sideways ? -content.LocalPosition.X : content.LocalPosition.Y, 0.5f);

        // A swipe over a trackpad goes the way in which the list lies.
        InputQueue.Add(new InputEvent(InputKind.Wheel, new Vector2(640f, 360f), Delta: sideways ? 0f : 1f, Across: sideways ? -1f : 0f));
        Frames(60);
        Assert.Equal(540f, sideways ? -content.LocalPosition.X : content.LocalPosition.Y, 0.5f);

        box.LocalScale = Long(150f);
        Frames();
        Assert.False(scroll.shown.Active);

        Vector3 Long(float length) => sideways ? new Vector3(length, 100f, 1f) : new Vector3(100f, length, 1f);
    }

    [Fact]
    public void DraggingOrScrollingOverAListButtonScrollsTheList()
    {
        var (list, row) = ListWithRow();
        var clicks = 0;
        row.Get<Button>()!.OnClicked = () => clicks++;

        InputQueue.Add(new InputEvent(InputKind.Wheel, new Vector2(640f, 360f), Delta: -1f));
        Frames(100);
        Assert.Equal(60f, list.Scrolled.Y, 1f);

        Point(InputKind.PointerDown, 0f, 60f);
        Point(InputKind.PointerMove, 0f, 120f);
        Point(InputKind.PointerUp, 0f, 120f);
        Frames(100);
        Assert.Equal(0, clicks);
        Assert.InRange(list.Scrolled.Y, 120f, 600f);
    }

    [Fact]
    public void AListThatStillGlidesStaysWhereItIsSent()
    {
        var (list, _) = ListWithRow();
        Point(InputKind.PointerDown, 0f, -40f);
        for (var y = -10f; y <= 80f; y += 30f)
        {
            Point(InputKind.PointerMove, 0f, y);
            Frames();
        }
        Point(InputKind.PointerUp, 0f, 80f);
        Frames(5);
        Assert.True(list.IsRunning);
        list.SpringTo(new Vector2(0f, 300f));
        Frames(100);
        Assert.Equal(300f, list.Scrolled.Y);
    }

    /// <summary>For example, when a new line comes as the player begins to scroll up.</summary>
    [Fact]
    public void AListThatIsSentElsewhereStaysWithTheFingerThatDragsIt()
    {
        var (list, _) = ListWithRow();
        Point(InputKind.PointerDown, 0f, 0f);
        Frames();
        list.SpringTo(new Vector2(0f, 600f));
        Point(InputKind.PointerMove, 0f, 80f);
        Frames(30);
        Point(InputKind.PointerUp, 0f, 80f);
        Frames(100);
        Assert.InRange(list.Scrolled.Y, 80f, 200f);
    }

    /// <summary>For example, an old line of a chat goes when a new one comes.</summary>
    [Fact]
    public void AListMovesOnAfterItsTouchedRowHasGone()
    {
        var (list, row) = ListWithRow();
        Point(InputKind.PointerDown, 0f, 0f);
        Frames();
        EngineObject.DestroyNow(row);
        Frames();
        Point(InputKind.PointerUp, 0f, 0f);
        list.SpringTo(new Vector2(0f, 300f));
        Frames(100);
        Assert.Equal(300f, list.Scrolled.Y);
    }

    [Fact]
    public void IconAndTextStayCentredTogetherWhenTheTextChanges()
    {
        var label = new SceneObject("Text", root) { LocalScale = new Vector3(20f), LocalPosition = new Vector3(50f, 0f, 0f) }.Add<Label>();
        var picture = new SceneObject("Picture", root) { LocalScale = new Vector3(30f), Active = false };
        picture.Add<BeforeText>().text = label;
        picture.Active = true;
        foreach (var text in (string[])["7", "12,500"])
        {
            label.Text = text;
            Frames();
            var half = label.PrintedSize.X / 2f;
            Assert.Equal(5f, label.Owner.LocalPosition.X - half - (picture.LocalPosition.X + 15f), 0.01f);
            Assert.Equal(50f, (picture.LocalPosition.X - 15f + label.Owner.LocalPosition.X + half) / 2f, 0.01f);
        }
        picture.Active = false;
        label.width = 200f;
        picture.Active = true;
        Assert.Equal(165f, label.width);
        picture.Active = false;
        Assert.Equal((50f, 200f), (label.Owner.LocalPosition.X, label.width));
    }

    [Fact]
    public void PriceLabelWithWordAndIconStaysCentredAndShrinksToFit()
    {
        var (word, price) = (Text("Finish"), Text("3"));
        var gem = new SceneObject("Gem", root) { LocalScale = new Vector3(30f), Active = false };
        (gem.Add<BeforeText>().text, gem.Get<BeforeText>()!.word) = (price, word);
        gem.Active = true;
        foreach (var (room, amount) in ((float, string)[])[(400f, "3"), (400f, "12,500"), (130f, "12,500")])
        {
            gem.Active = false;
            price.width = room;
            gem.Active = true;
            price.Text = amount;
            Frames();
            var (first, last) = (word.PrintedSize.X / 2f, price.PrintedSize.X / 2f);
            Assert.Equal(5f, gem.LocalPosition.X - 15f - (word.Owner.LocalPosition.X + first), 0.01f);
            Assert.Equal(5f, price.Owner.LocalPosition.X - last - (gem.LocalPosition.X + 15f), 0.01f);
            Assert.Equal(0f, word.Owner.LocalPosition.X - first + price.Owner.LocalPosition.X + last, 0.01f);
            Assert.InRange(price.Owner.LocalPosition.X + last, 0f, room / 2f + 0.01f);
        }

        Label Text(string text)
        {
            var label = new SceneObject(text, root) { LocalScale = new Vector3(20f) }.Add<Label>();
            (label.Text, label.width, label.maxLines, label.shrink) = (text, 400f, 1, true);
            return label;
        }
    }

    [Fact]
    public void FocusedTextFieldCapturesKeysAndEscapeOnlyUnfocusesIt()
    {
        static void Strike(Key key)
        {
            InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: key));
            InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: key));
        }
        var box = Box("Field", 0, 0);
        var field = box.Add<TextField>();
        field.maxLetters = 3;
        Point(InputKind.PointerDown, 0, 0);
        Point(InputKind.PointerUp, 0, 0);
        InputQueue.Add(new InputEvent(InputKind.Text, Text: "ab好c"));
        Strike(Key.Backspace);
        Frames();
        Assert.Equal("ab", field.Text);

        InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: Key.Control));
        Strike(Key.A);
        InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: Key.Control));
        InputQueue.Add(new InputEvent(InputKind.Text, Text: "d"));
        Frames();
        Assert.Equal("d", field.Text);

        Strike(Key.Escape);
        Frames();
        Assert.False(Keys.WentDown(Key.Escape) || Keys.WentUp(Key.Escape));
        Assert.Null(TextField.Focused);
        Strike(Key.Escape);
        Frames();
        Assert.True(Keys.WentUp(Key.Escape));
    }

    [Fact]
    public void AKeyTogetherWithControlIsNotTheKeyAlone()
    {
        Assert.False(IsNoticed(Key.Control, Key.M));
        Assert.True(IsNoticed(Key.M));

        bool IsNoticed(params Key[] keys)
        {
            foreach (var key in keys)
                InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: key));
            Frames();
            var wentDown = Keys.WentDown(Key.M);
            foreach (var key in keys)
                InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: key));
            Frames();
            return wentDown || Keys.WentUp(Key.M);
        }
    }

    [Fact]
    public void ClickPutsTheCaretWhereTheTextIsSeen()
    {
        var box = Box("Field", 0, 0, size: 240f);
        var field = box.Add<TextField>();
        var label = field.label = new SceneObject("Label", box) { LocalPosition = new Vector3(-100f, 0f, 0f), LocalScale = new Vector3(20f) }.Add<Label>();
        (label.width, label.maxLines, label.shrink) = (200f, 1, true);
        field.Text = "The quick brown fox jumps over the lazy dog";
        Type(-100f, "1");
        Type(100f, "2");
        Strike(Key.End);
        Type(-100f, "3");
        Assert.Matches("^1The quick .*3.*2.* dog$", field.Text);

        // While an input method waits for the words to be chosen, a click must not take them elsewhere.
        InputQueue.Add(new InputEvent(InputKind.UnfinishedText, Text: "si"));
        Type(100f, "四");
        Assert.Contains("3四", field.Text, StringComparison.Ordinal);

        void Type(float x, string text)
        {
            Point(InputKind.PointerDown, x, 0f);
            Point(InputKind.PointerUp, x, 0f);
            InputQueue.Add(new InputEvent(InputKind.Text, Text: text));
            Frames();
        }

        void Strike(Key key)
        {
            InputQueue.Add(new InputEvent(InputKind.KeyDown, Key: key));
            InputQueue.Add(new InputEvent(InputKind.KeyUp, Key: key));
            Frames();
        }
    }

    [Theory]
    [InlineData(0, "free free locked locked", 0)]
    [InlineData(1, "- free locked locked", 1)]
    [InlineData(2, "- - locked locked", null)]
    [InlineData(5, "- - - -", null)]
    public void EmptySlotsShowAsFreeOrLockedAndMarkTheNextFreeOne(int cards, string expected, int? more)
    {
        var grid = new SceneObject("Cards").Add<Grid>();
        new SceneObject("Card", grid.Owner).Add<ColorBox>();
        var list = new SceneObject("Places");
        new SceneObject("Lock", new SceneObject("Place", list));
        (list.Add<Grid>().cell, list.Get<Grid>()!.countsHidden) = (new Vector2(50f, 20f), true);
        list.Active = false;
        var places = list.Add<FreePlaces>();
        (places.cards, places.count, places.Room, places.more) = (grid, 4, 2, new SceneObject("More"));
        places.Awake();
        list.Active = true;
        grid.Fill<ColorBox, int>(Enumerable.Range(0, cards), static (_, _) => { });
        Frames(3);

        Assert.Equal(expected, string.Join(' ', list.Children.ToList().ConvertAll(Look)));
        Assert.Equal(more is not null, places.more.Active);
        if (more is { } at)
            Assert.Equal(list.Children[at].Position, places.more.Position);

        static string Look(SceneObject place) => !place.Active ? "-" : place.Children[0].Active ? "locked" : "free";
    }

    [Fact]
    public void ScrollingAThousandRowsReusesCellsAndBarelyAllocates()
    {
        var list = new SceneObject("List");
        list.Add<Panel>().clip = new Rect(-50f, -50f, 100f, 100f);
        var cards = new SceneObject("Cards", list) { LocalPosition = new Vector3(0f, 41f, 0f) };
        var grid = cards.Add<Grid>();
        (grid.cell, grid.perLine) = (new Vector2(50f, 20f), 2);
        var panel = list.Add<DraggablePanel>();
        panel.content = cards;
        new SceneObject("Card", cards) { LocalScale = new Vector3(48f, 18f, 1f) }.Add<ColorBox>();
        panel.Awake();
        var seen = new bool[1000];
        var texts = Enumerable.Range(0, 1000).ToList();
        grid.Fill<ColorBox, int>(texts, (_, row) => seen[row] = true);
        Frames(3);
        Assert.Equal(17, cards.Children.Count);
        Assert.Equal((500 * 20f - 2f, 100f), (panel.Extent.Length, panel.Extent.View));

        panel.ShowFrom(0.5f);
        Frames(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        panel.ShowFrom(1f);
        Frames(200);
        var perFrame = (GC.GetAllocatedBytesForCurrentThread() - before) / 200;
        Assert.True(seen[0] && seen[500] && seen[999] && !seen[100]);
        Assert.InRange(perFrame, 0, 200);
        Assert.Equal(9900f - 2f, panel.Extent.Before, 1f);

        grid.Fill<ColorBox, int>(texts[..3], (_, _) => { });
        Frames(100);
        Assert.Equal((4, 0f), (cards.Children.Count, panel.Scrolled.Y));
    }

    /// <summary>A list four times as long as its panel, with a button in the middle of what shows.</summary>
    private (DraggablePanel List, SceneObject Row) ListWithRow()
    {
        var place = new SceneObject("List", root);
        place.Add<Panel>().clip = new Rect(-100f, -100f, 200f, 200f);
        var content = new SceneObject("Content", place);
        new SceneObject("Rows", content) { LocalScale = new Vector3(100f, 800f, 1f), LocalPosition = new Vector3(0f, -300f, 0f) }.Add<ColorBox>();
        var list = place.Add<DraggablePanel>();
        list.content = content;
        var row = new SceneObject("Button", content);
        row.Add<BoxCollider>().size = new Vector3(100f, 100f, 0f);
        row.Add<Button>();
        Frames();
        return (list, row);
    }

    private SceneObject Box(string name, float x, float y, float z = 0f, float size = 100f)
    {
        var box = new SceneObject(name, root) { LocalPosition = new Vector3(x, y, z) };
        box.Add<BoxCollider>().size = new Vector3(size, size, 0f);
        return box;
    }

    private static void Point(InputKind kind, float x, float y) =>
        InputQueue.Add(new InputEvent(kind, new Vector2(640f + x, 360f + y)));
}
