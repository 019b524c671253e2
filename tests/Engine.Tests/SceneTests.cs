/*
 * Loads a small scene from a temporary folder and checks when old objects go, when new ones appear
 * and how a failed load ends. The constructor writes Farm.xml and opens the folder as assets.
 * Recorder components add their callbacks to the static Recorder.Steps, which gives the order. A
 * load is only requested at first and takes effect while Frames runs.
 */
namespace Shopvane.Tests;

public sealed class SceneTests : EngineTest
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public SceneTests()
    {
        Recorder.Steps.Clear();
        Directory.CreateDirectory(Path.Combine(folder, "scenes"));
        File.WriteAllText(Path.Combine(folder, "scenes", "Farm.xml"), """
            <Scene>
              <Object name="Barn"><Recorder Tag="barn."/></Object>
              <Object name="Silo"><Recorder Tag="silo." Partner="#"/></Object>
            </Scene>
            """);
        Assets.Open(folder);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void LoadingASceneDestroysTheOldOneFirstExceptObjectsMarkedToKeep()
    {
        var old = new SceneObject("Old");
        old.Add<Recorder>().Tag = "old.";
        var kept = new SceneObject("Kept") { KeepAcrossLoads = true };
        // Leaves only the steps that the load causes, not those from setting up Old.
        Recorder.Steps.Clear();

        var load = Scenes.Load("farm");
        Assert.True(Scenes.IsLoading);
        Assert.Null(SceneObject.FindActive("Barn"));
        Frames();

        Assert.False(Scenes.IsLoading);
        Assert.True(load.IsDone);
        // A destroyed object compares equal to null although the variable still refers to it, so
        // Assert.Null would not do here.
        Assert.True(old == null);
        Assert.False(kept == null);
        Assert.Equal(
            "old.OnDestroy barn.Attached silo.Attached barn.Awake silo.Awake",
            string.Join(' ', Recorder.Steps.Where(s => s.EndsWith("Destroy") || s.EndsWith("Attached") || s.EndsWith("Awake"))));
    }

    [Fact]
    public void ARoutineCanWaitForASceneThatIsAddedOverSeveralFrames()
    {
        var host = new SceneObject("Host").Add<Recorder>();
        SceneLoad? load = null;
        var found = false;
        host.StartRoutine(Steps());

        // The limit of 20 rounds makes a routine that never goes on fail the test instead of
        // hanging it.
        for (var i = 0; i < 20 && !found; i++)
            Frames();

        Assert.True(found);
        Assert.Equal(1f, load!.Progress);

        System.Collections.IEnumerator Steps()
        {
            yield return load = Scenes.AddOverFrames("Farm");
            found = SceneObject.FindActive("Silo") != null && host != null;
        }
    }

    [Fact]
    public void LoadingAMissingSceneEndsWithAnErrorAndKeepsTheOldScene()
    {
        var old = new SceneObject("Old");

        var load = Scenes.Load("nowhere");
        Frames();

        Assert.True(load.IsDone);
        Assert.False(old == null);
        Assert.Single(Errors);
    }
}
