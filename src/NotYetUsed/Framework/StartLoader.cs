namespace Shopvane;

/// <summary>
/// Hands over models that may have been added to the game after its installation. All content that there is was loaded at the
/// start, so the answer comes at once, and there is no progress to tell of.
/// </summary>
public sealed class StartLoader : QXComm.MondraSingleton<StartLoader>
{
    /// <summary>Says nothing when the model isn't here: the caller keeps the picture it has.</summary>
    public void LoadAssetFromLocal(string assetname, string bundelname, Action<float>? progress, Action<SceneObject?>? complete, Action<string>? error)
    {
        if (WQAssetManager.Load<SceneObject>(assetname) is { } model)
            complete?.Invoke(model);
    }

    /// <summary>Also says when the model isn't here.</summary>
    public void LoadAssetbyName(string assetname, string bundelname, Action<float>? progress, Action<SceneObject?>? complete, Action<string>? error)
    {
        if (WQAssetManager.Load<SceneObject>(assetname) is { } model)
            complete?.Invoke(model);
        else
            error?.Invoke($"{assetname} of {bundelname} is not among the content");
    }
}
