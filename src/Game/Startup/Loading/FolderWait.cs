namespace Shopvane;

/// <summary>A screen that says which folder the game waits for, such as one on a disk that has to wake up or on a network that is just coming back.</summary>
public sealed class FolderWait : Component
{
    public Label? message;

    public static void Show() => Instantiate(Assets.Load<SceneObject>("ui/folder-wait")!);

    public override void Awake()
    {
        VLocManager.Install(VLocManager.DefaultLocale);
        message.Write(VLoc.T("Dialogs", "FolderWait", new OrderedMap { ["folder"] = Paths.DataPath }) ?? "");
    }
}
