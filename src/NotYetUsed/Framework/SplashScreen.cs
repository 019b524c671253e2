namespace Shopvane;

/// <summary>Shows its scene for a moment and goes on to the next.</summary>
public class SplashScreen : Component
{
    public string LoadScenes = "";
    public double duration;

    public override void Start() => StartRoutine(GoOn());

    private IEnumerator GoOn()
    {
        yield return Wait.RealSeconds((float)duration);
        Scenes.Load(LoadScenes);
    }
}
