using System.Numerics;

namespace Shopvane.Tests;

public sealed class ClipTests : EngineTest
{
    private const float Step = 0.1f;

    private readonly SceneObject sign = new("Sign");
    private readonly Animation player;
    private readonly SceneObject arrow;

    public ClipTests()
    {
        Recorder.Steps.Clear();
        arrow = new SceneObject("Arrow", sign);
        arrow.Add<TemplateDoor>();
        player = sign.Add<Animation>();
        player.AddClip(Read("rise", """
            <Clip>
              <Track on="Arrow" field="at.y" keys="0 0 | 1 10" shape="linear"/>
              <Track on="Arrow:TemplateDoor" field="width" keys="0 0 | 1 100" shape="linear"/>
              <Track on="Arrow:TemplateDoor" field="title" keys="0 low | 0.5 high"/>
              <Event at="0" call="Say" argument="begin"/>
              <Event at="0.45" call="Say" argument="middle"/>
              <Event at="1" call="Say" argument="end"/>
            </Clip>
            """));
        player.AddClip(Read("still", """<Clip length="1" wrap="loop"><Track on="Arrow" field="at" keys="0 0 -10"/></Clip>"""));
        sign.Add<Recorder>();
        Recorder.Steps.Clear();
    }

    [Fact]
    public void PlayingAClipMovesItsTargetsAndRaisesEachEventOnce()
    {
        var door = arrow.Get<TemplateDoor>()!;
        player.Play("rise");
        Assert.True(player.IsPlaying("rise"));

        Frames(4, Step);
        Assert.Equal(4f, arrow.LocalPosition.Y, 3);
        Assert.Equal((40, "low"), (door.width, door.title));
        Assert.Equal("begin", Said());

        Frames(7, Step);
        Assert.False(player.IsPlaying());
        Assert.Equal(10f, arrow.LocalPosition.Y);
        Assert.Equal((100, "high"), (door.width, door.title));
        Assert.Equal("middle end", Said());

        arrow.LocalPosition = Vector3.Zero;
        Frames(2, Step);
        Assert.Equal(0f, arrow.LocalPosition.Y);

        player["rise"]!.NormalizedTime = 0.7f;
        Frames(1, Step);
        Assert.Equal(7f, arrow.LocalPosition.Y, 3);
        Assert.Equal("", Said());
    }

    [Fact]
    public void CrossFadingBlendsClipsAndDoesNotRestartAPlayingOne()
    {
        player.Play("rise");
        Frames(5, Step);
        player.CrossFade("rise");
        Frames(1, Step);
        Assert.Equal(6f, arrow.LocalPosition.Y, 3);

        player.CrossFade("still", 0.4f);
        Frames(2, Step);
        Assert.Equal((8f - 10f) / 2f, arrow.LocalPosition.Y, 3);
        Frames(3, Step);
        Assert.Equal(-10f, arrow.LocalPosition.Y, 3);
        Assert.False(player.IsPlaying("rise"));
    }

    [Fact]
    public void AnAutomaticClipRestartsWhenItsObjectIsShownAgain()
    {
        player.clip = player["rise"]!.Clip;
        sign.Active = false;
        sign.Active = true;
        Frames(6, Step);
        Assert.Equal("begin middle", Said());

        sign.Active = false;
        sign.Active = true;
        Frames(6, Step);
        Assert.Equal("begin middle", Said());
    }

    [Fact]
    public void LoopsRepeatTheirEventsAndReversedClipsEndAtTheStart()
    {
        var rise = player["rise"]!;
        rise.Wrap = ClipWrap.Loop;
        player.Play("rise");
        Frames(25, Step);
        Assert.Equal("begin middle end begin middle end begin middle", Said());

        player.Stop();
        rise.Wrap = ClipWrap.Once;
        rise.Speed = -2f;
        rise.Time = rise.Length;
        player.Play("rise");
        Frames(3, Step);
        Assert.Equal(4f, arrow.LocalPosition.Y, 3);
        Frames(3, Step);
        Assert.Equal(0f, arrow.LocalPosition.Y, 3);
        Assert.False(player.IsPlaying());
    }

    [Fact]
    public void ALoopKeepsItsPaceInAGameThatStaysOpenForAWeek()
    {
        var rise = player["rise"]!;
        rise.Wrap = ClipWrap.Loop;
        rise.Time = 7 * 86400;
        player.Play("rise");
        Frames(30, 1f / 60f);
        Assert.Equal(5f, arrow.LocalPosition.Y, 2);
        Assert.Equal("begin middle", Said());
    }

    [Fact]
    public void AQueuedClipPlaysNextAndWaitingForAMissingOneEndsAtOnce()
    {
        var steps = "";
        player.Play("rise");
        player.CrossFadeQueued("still", 0f);
        sign.Get<Recorder>()!.StartRoutine(Wait());
        Frames(2, Step);
        Assert.Equal("none ", steps);
        Frames(12, Step);
        Assert.Equal("none rise ", steps);
        Assert.True(player.IsPlaying("still"));

        System.Collections.IEnumerator Wait()
        {
            yield return Shopvane.Engine.Wait.Clip(player, "no such clip");
            steps += "none ";
            yield return Shopvane.Engine.Wait.Clip(player, "rise");
            steps += "rise ";
        }
    }

    /// <summary>Otherwise customers stand still after they have reached into a shelf.</summary>
    [Fact]
    public void OfTwoClipsBegunInOneFrameOnlyTheSecondPlays()
    {
        player.AddClip(Read("reach", """<Clip length="0.5"><Track on="Arrow" field="at" keys="5 0 0"/></Clip>"""));
        player.Play("still");
        Frames(1, Step);
        player.CrossFade("rise");
        player.CrossFade("reach");
        player.CrossFadeQueued("still");
        Assert.False(player.IsPlaying("rise"));
        Frames(7, Step);
        Assert.True(player.IsPlaying("still"));
    }

    [Theory]
    [InlineData("0 0 | 1 10", 0.5f, 5f)]
    [InlineData("0 0 | 1 10 | 2 10 | 3 0", 1.5f, 10f)]
    [InlineData("linear: 0 0 | 1 10", 0.2f, 2f)]
    [InlineData("step: 0 3 | 1 10", 0.99f, 3f)]
    [InlineData("0.5 4", 9f, 4f)]
    public void CurvesNeverOvershootTheirKeys(string text, float at, float value)
    {
        Assert.True(Curve.TryParse(text, out var curve));
        Assert.Equal(value, curve!.At(at), 3);
    }

    private static Clip Read(string name, string xml)
    {
        var errors = new List<ContentError>();
        var reader = new ClipReader(name);
        var clip = reader.Read(name, TemplateFile.Parse(name, new MemoryStream(System.Text.Encoding.UTF8.GetBytes(xml)), errors)!.Root);
        Assert.Empty(errors.Concat(reader.Errors));
        return clip;
    }

    private static string Said()
    {
        var said = string.Join(' ', Recorder.Steps.Where(s => s is "begin" or "middle" or "end"));
        Recorder.Steps.Clear();
        return said;
    }
}
