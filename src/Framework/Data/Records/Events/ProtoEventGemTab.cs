namespace Shopvane;

/// <summary>A tab of an event's gem shop.</summary>
public class ProtoEventGemTab
{
    [ProtoMember(1)] public string? name;
    [ProtoMember(2), RefersTo(typeof(AtlasSprite))] public string? icon;
    [ProtoMember(3), RefersTo(typeof(SceneObject))] public string? prefab;

    private SceneObject? _runtimePrefab;

    /// <summary>The tab's template, loaded on first use.</summary>
    public SceneObject? RuntimePrefab
    {
        get
        {
            if (_runtimePrefab == null && !string.IsNullOrEmpty(prefab))
                _runtimePrefab = WQAssetManager.Load<SceneObject>(prefab);
            return _runtimePrefab;
        }
    }
}
