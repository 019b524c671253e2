/*
 * Builds an intro of three pictures by hand and steps it with Frames, checking which picture is
 * active, how loud it is and how it ends. The constructor wires the screen while it is inactive
 * and activates it last, so the sequence starts with its fields set. Finished raises a counter,
 * which together with introViewed tells a watched intro from a skipped one.
 */
namespace Shopvane.QuestsTests;

public sealed class FirstTimeIntroTests : GameTest
{
    private readonly SceneObject[] slides = [new("One"), new("Two"), new("Three")];
    private readonly WQButtonCallDelegate skip = new SceneObject("Skip").Add<WQButtonCallDelegate>();
    private readonly FirstTimeIntroSequence intro;
    private readonly AudioSource storm;
    private int ends;

    public FirstTimeIntroTests()
    {
        // Music is muted and effects are at half volume, which the loudness test expects back as 0
        // and 0.5.
        Prefs.SetInt(GameSounds.kMuteMusic, 1);
        Prefs.SetFloat(GameSounds.kSFXVolume, 0.5);
        storm = slides[0].Add<AudioSource>();
        var screen = new SceneObject("Story") { Active = false };
        intro = screen.Add<FirstTimeIntroSequence>();
        intro.IntroObjects = slides;
        // Two durations for three pictures: the third has none and must never be shown.
        intro.IntroDurations = [2f, 1f];
        intro.SkipButtons = [skip];
        intro.fg = new SceneObject("Dark").Add<Panel>();
        intro.Finished = () => ends++;
        screen.Active = true;
    }

    [Fact]
    public void TheIntroShowsOnlyPicturesThatHaveADurationOneByOne()
    {
        Frames(50);
        Assert.Equal([true, false, false], slides.Select(static slide => slide.Active));
        Assert.Equal(0f, intro.fg.alpha);
        // 175 frames in all: the second picture has replaced the first, but the intro does not
        // count as viewed yet.
        Frames(125);
        Assert.Equal([false, true, false], slides.Select(static slide => slide.Active));
        Assert.Equal(0, FirstTimeIntroSequence.introViewed);
        Frames(200);
        Assert.DoesNotContain(slides, static slide => slide.Active);
        Assert.Equal((1, 1), (ends, FirstTimeIntroSequence.introViewed));
        Assert.InRange(FirstTimeIntroSequence.introDuration, 4f, 7f);
    }

    [Fact]
    public void TheIntroIsAsLoudAsThePlayerWantsTheGame()
    {
        Frames(50);
        Assert.Equal((0f, 0.5f), (intro.Get<AudioSource>()!.volume, storm.volume));
    }

    [Fact]
    public void EachClickTurnsToTheNextPicture()
    {
        Frames(50);
        Click();
        Frames(5);
        // A double click turns only one.
        Click();
        // The second click came only 5 frames after the first, while the pictures were still
        // changing. Had it counted, the second picture would be gone by now.
        Frames(60);
        Assert.Equal([false, true, false], slides.Select(static slide => slide.Active));
        Assert.Equal(0f, intro.fg.alpha);
        Click();
        Frames(100);
        Assert.Equal((1, 1), (ends, FirstTimeIntroSequence.introViewed));
    }

    [Fact]
    public void ASkippedIntroDoesNotCountAsSeen()
    {
        Frames(50);
        skip.PerformAction();
        // Longer than the 375 frames the whole intro gets in the first test, so a second call of
        // Finished would show in the count.
        Frames(400);
        Assert.Equal((1, 0), (ends, FirstTimeIntroSequence.introViewed));
    }

    private static void Click()
    {
        // Only queues the press and the release; the Frames call that follows lets the intro
        // react.
        InputQueue.Add(new InputEvent(InputKind.PointerDown, default));
        InputQueue.Add(new InputEvent(InputKind.PointerUp, default));
    }
}
