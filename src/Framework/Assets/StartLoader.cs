namespace Shopvane;

/// <summary>Hands over models, also those that the game doesn't bring along.</summary>
public sealed class StartLoader : QXComm.MondraSingleton<StartLoader>
{
    /// <summary>Says nothing when the model isn't here: the caller keeps the picture it has.</summary>
    public static void LoadAssetFromLocal(string assetname, string bundelname, Action<float>? progress, Action<SceneObject?>? complete, Action<string>? error)
    {
        AssetBundleManager.Open(bundelname);
        if (WQAssetManager.Load<SceneObject>(assetname) is { } model)
            complete?.Invoke(model);
    }

    /// <summary>Fetches the bundle first if that is needed, and says when the model can't be had.</summary>
    public void LoadAssetbyName(string assetname, string bundelname, Action<float>? progress, Action<SceneObject?>? complete, Action<string>? error)
    {
        if (!BundleDataManager.IsKnown(bundelname) || AssetBundleManager.Open(bundelname))
            Finish();
        else
            AssetBundleManager.TryDonwLoadAssets(bundelname, progress, Finish, error);

        void Finish()
        {
            if (WQAssetManager.Load<SceneObject>(assetname) is { } model)
                complete?.Invoke(model);
            else
                error?.Invoke($"{assetname} of {bundelname} is not among the content");
        }
    }
}
