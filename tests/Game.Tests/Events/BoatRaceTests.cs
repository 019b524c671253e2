namespace Shopvane.EventsTests;

public sealed class BoatRaceTests(StartedGame game) : IClassFixture<StartedGame>
{
    [Fact]
    public void BoatsRaceAtMostOnceAnHourAndAtDifferentSpeeds()
    {
        var pond = SceneObject.Instantiate(Assets.Load<SceneObject>("farm/Boat_Race_01")!);
        game.Play.Run(0.1f);
        var race = pond.Get<BoatRaceController>()!;
        Assert.Equal(3, Start().Distinct().Count());
        Assert.All(Start(), static way => Assert.Equal(0f, way));
        Clock.Source.Advance(3600);
        Assert.Equal(3, Start().Distinct().Count());

        // Starts a race and returns how far each boat is after two seconds. After ten seconds all are back.
        float[] Start()
        {
            race.OnTouch(new WQTapEvent(null));
            game.Play.Run(2f);
            var ways = race.boats.Select(static boat => boat.Find("Picture")!.LocalPosition.X).ToArray();
            game.Play.Run(8f);
            return ways;
        }
    }
}
