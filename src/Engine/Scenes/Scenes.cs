namespace Shopvane.Engine;

/// <summary>
/// Brings scenes into the running world. A load begins after the last destroys of the frame that asked for it, so that
/// nothing of the old scene can touch the new one; all its objects awake before any of them starts.
/// </summary>
public static class Scenes
{
    private const double BuildTimePerFrame = 0.004;

    private static readonly PerRun<List<SceneLoad>> Pending = new(() => []);

    /// <summary>True from the call that asks for a scene until its objects are awake.</summary>
    public static bool IsLoading => Pending.Value.Count > 0;

    /// <summary>Replaces everything but hidden objects and roots with <see cref="SceneObject.KeepAcrossLoads"/>.</summary>
    public static SceneLoad Load(string name) => Ask(name, load =>
    {
        var roots = Assets.BuildScene(name);
        if (roots != null)
            World.DestroyAll(static root => root.KeepAcrossLoads || root.Hidden);
        Clock.BeginScene();
        Enter(load, roots);
    });

    /// <summary>Restarts the game: destroys everything but what the caller keeps, as at the end of the program, and then begins the scene.</summary>
    public static SceneLoad Restart(string name, Func<SceneObject, bool> keep) => Ask(name, load =>
    {
        // Other scenes that are still loading belong to the old world.
        Pending.Value.RemoveAll(other => other != load);
        App.IsQuitting = true;
        World.DestroyAll(root => root.Hidden || keep(root));
        App.IsQuitting = false;
        Clock.BeginScene();
        Enter(load, Assets.BuildScene(name));
    });

    public static SceneLoad Add(string name) => Ask(name, load => Enter(load, Assets.BuildScene(name)));

    /// <summary>Adds a scene little by little, so that a loading screen keeps moving.</summary>
    public static SceneLoad AddOverFrames(string name) => Ask(name, load =>
    {
        var roots = new List<SceneObject>();
        if (Assets.BuildSceneSteps(name, roots) is not { } steps)
        {
            Enter(load, null);
            return;
        }
        Continue();

        void Continue()
        {
            if (!Pending.Value.Contains(load))
                return;
            var since = Clock.RealTime;
            do
            {
                if (!steps.MoveNext())
                {
                    Enter(load, roots);
                    return;
                }
                load.Progress = 0.9f * steps.Current;
            }
            while (Clock.RealTime - since < BuildTimePerFrame);
            App.AtFrameEnd(Continue);
        }
    });

    private static SceneLoad Ask(string name, Action<SceneLoad> begin)
    {
        var load = new SceneLoad(name);
        Pending.Value.Add(load);
        App.AtFrameEnd(() =>
        {
            if (Pending.Value.Contains(load))
                begin(load);
        });
        return load;
    }

    private static void Enter(SceneLoad load, List<SceneObject>? roots)
    {
        if (roots != null)
            World.Enter([.. roots]);
        else
            Log.Error($"There is no scene '{load.Name}'");
        load.Progress = 1f;
        load.IsDone = true;
        Pending.Value.Remove(load);
    }
}
