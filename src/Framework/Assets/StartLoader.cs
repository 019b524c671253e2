namespace Shopvane;

/// <summary>Loads models, including those that have to be downloaded first.</summary>
public sealed class StartLoader : QXComm.MondraSingleton<StartLoader>
{
    /// <summary>Loads a model that is already on the disk. If it isn't, no callback is called: the caller keeps the picture it has.</summary>
    public static void LoadAssetFromLocal(string assetname, string bundelname, Action<float>? progress, Action<SceneObject?>? complete, Action<string>? error)
    {
        AssetBundleManager.Open(bundelname);
        if (WQAssetManager.Load<SceneObject>(assetname) is { } model)
            complete?.Invoke(model);
    }

    /// <summary>Downloads the bundle first if needed, and reports an error when the model can't be had.</summary>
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
