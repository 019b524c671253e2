namespace Shopvane;

public static class GameHelper
{
    /// <summary>Decides which store pages and support addresses are used.</summary>
    public static string PlatformId => WQPlugin.GetManufacturer() == "Amazon" ? "Amazon" : "Android";

    /// <summary>Lets testers give all long waits one short length.</summary>
    public static int GetDurationOrOverride(int defaultSeconds) =>
        ExperimentManager.GetExperimentVariant("shopm_timer_duration_override") < 1
            ? defaultSeconds
            : WQProtoDatabase.GetSetting("TimerDurationOverrideSeconds");

    /// <summary>Shows the first pose of an animation, at rest.</summary>
    public static void ResetAnimation(Animation? anim)
    {
        if (anim == null)
            return;
        anim.Play();
        anim.Rewind();
        anim.Sample();
        anim.Stop();
    }

    /// <summary>The object that has such a component: the parent, or the object itself, or the first one below it. If none has it, the object itself.</summary>
    public static SceneObject FindComponent<T>(SceneObject go) where T : Component
    {
        if (go.Parent is { } parent && parent.Get<T>() is not null)
            return parent;
        return go.GetInChildren<T>(includeInactive: true)?.Owner ?? go;
    }
}
