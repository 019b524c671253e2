namespace QXComm;

/// <summary>A component of which there is only one. It is found in the scene, or made on an object that survives scene loads.</summary>
public abstract class MondraSingleton<T> : Component where T : Component, new()
{
    private static readonly PerRun<T?> _instance = new(static () => null);

    public static T Instance
    {
        get
        {
            if (_instance.Value == null)
                _instance.Value = SceneObject.FindFirst<T>();
            if (_instance.Value == null)
                _instance.Value = new SceneObject($"(singleton) {typeof(T).Name}") { KeepAcrossLoads = true }.Add<T>();
            return _instance.Value;
        }
    }
}
