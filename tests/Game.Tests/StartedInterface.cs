namespace Shopvane.Tests;

/// <summary>The interface with its dialogs, notices and texts, without a world behind it.</summary>
public sealed class StartedInterface : IDisposable
{
    public GameDriver Play { get; } = new(Start);

    public void Dispose() => Play.Dispose();

    private static void Start()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Assets.Open(Assets.FindFolder());
        var managers = new SceneObject("Managers");
        managers.Add<GameProtoDatabase>();
        managers.Add<VLocManager>();
        managers.Add<DialogManager>();
        managers.Add<HUDTweenManager>();
        EngineObject.Instantiate(Assets.Load<SceneObject>("ui/root")!);
    }
}
