namespace Shopvane;

/// <summary>The player's own figure comes out of the house ("out"), or is dressed anew.</summary>
public class IntroduceGameHero(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (Data.param1 == "out")
            HeroPosition.Instance.Alive()?.runOut();
        else
            HeroPosition.Instance.Alive()?.updateHero();
    }
}
