/*
 * Checks which object answers when several are drawn near or over one another, first in the shop,
 * then on the farm. The single test sets up each overlap, lets the game run briefly and asks for
 * the object at a world position. Under puts the question to Pointer with the shop's camera, Meant
 * to EntityTouchController with the main camera, and both get their screen point from OnScreen.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

public sealed class ClickTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// Yardstick for points on a person: 0.9 of it aims 50.4 units up, half of it 28.
    /// </summary>
    private const float FigureHeight = 56f;

    private readonly GameDriver game = started.Play;

    [Fact]
    public void AClickReachesWhatIsSeenThereAndRipeCropsComeBeforeSmallTalk()
    {
        game.WaitFor(static () => SuperMarket.Instance!.marketRubbishPool.Count > 0, "Nobody drops anything", 120f);
        var litter = SuperMarket.Instance!.marketRubbishPool[0].Owner;
        // The litter is seen beside the tip of the bubble.
        var present = EngineObject.Instantiate(
            Assets.Load<SceneObject>("supermarket/parts/present")!,
            SceneObject.FindFirst<MarketNpcBuyer>()!.Owner.Parent,
            present => present.Position = litter.ToWorld(new Vector3(22f, 0f, 0f)));
        game.Run(0.1f);
        Assert.Equal(litter, Under(litter.ToWorld(new Vector3(0f, 10f, 0f))));
        Assert.Equal(present, Under(present.Find("Picture")!.Position));
        Assert.Equal("Finch", Under(SceneObject.FindActive("He")!.ToWorld(new Vector3(0f, 40f, 0f)))?.Name);

        game.GoToTheFarm();
        var field = SceneObject.FindActive("Wheat_Crop_01")!;
        field.Get<MillStage>()!.OnInteract("coin");
        field.Get<MillStage>()!.OnPayToRush(0, 0, 1);
        var orla = EngineObject.Instantiate(Assets.Load<SceneObject>("heroes/orla")!, field.Parent);
        var ears = field.Find("Ripe")!.Find("Back")!;
        // The camera's up axis in world space; offsets along it move a point up the screen,
        // however the camera is tilted.
        var up = Vector3.Transform(Vector3.UnitY, Camera.Main!.Owner.Rotation);
        for (var turn = 0f; turn < 360f; turn += 90f)
        {
            (orla.Position, orla.LocalEuler) = (field.Position + new Vector3(0f, 0f, 60f), new Vector3(0f, turn, 0f));
            game.Run(0.1f);
            Assert.Equal(orla, Meant(orla.Position + up * FigureHeight * 0.9f));
            // The farthest ears hide her feet.
            Assert.Equal(field, Meant(ears.Position + up * ears.Get<Prop>()!.Size.Y * ears.LocalScale.Y * 0.9f));
            // Now she stands on the other side of the field, and the field answers even for a
            // point on her.
            orla.Position = field.Position - new Vector3(0f, 0f, 20f);
            Assert.Equal(field, Meant(orla.Position + up * 10f));
        }

        // Orla has something to say, while the baker only waves.
        var house = SceneObject.FindActive("Farmhouse")!;
        var baker = EngineObject.Instantiate(Assets.Load<SceneObject>("farm/workers/baker")!, field.Parent);
        foreach (var (person, answers) in (ReadOnlySpan<(SceneObject, SceneObject)>)[(orla, orla), (baker, house)])
        {
            person.Position = house.Find("Picture")!.Position - new Vector3(40f, 0f, 5f);
            game.Run(0.1f);
            Assert.Equal(answers, Meant(person.Position + up * FigureHeight / 2f));
            // Hidden before the next person is put on the same spot, so that the two don't compete
            // for the tap.
            person.Active = false;
        }
    }

    private static SceneObject? Under(Vector3 place) =>
        Pointer.Find(OnScreen(Camera.Showing(SuperMarket.Instance!.Owner.Layer)!, place), out _, out _);

    private static SceneObject? Meant(Vector3 place) => EntityTouchController.MeantAt(OnScreen(Camera.Main!, place));

    /// <summary>
    /// The var pattern matches any value, so the default branch isn't reached; it just names the
    /// result so that its depth can be dropped.
    /// </summary>
    private static Vector2 OnScreen(Camera camera, Vector3 place) => camera.WorldToScreen(place) is var seen ? new Vector2(seen.X, seen.Y) : default;
}
