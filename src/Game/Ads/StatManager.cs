namespace Shopvane;

/// <summary>Counts what players do. Nothing is counted or sent yet.</summary>
public class StatManager : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
