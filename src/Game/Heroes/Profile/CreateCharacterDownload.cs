namespace Shopvane;

/// <summary>Stands in for a character that has to be downloaded first.</summary>
public class CreateCharacterDownload : Component
{
    public Sprite sprite;
    public Slider downloadprogress;
    public Label downloadprogresslabel;
    public SceneObject downloadButton;

    private string file = "";
    private bool wasComing;

    /// <summary>Raised when the character has been downloaded.</summary>
    public event Action? Arrived;

    /// <param name="poster">The name of the character's portrait.</param>
    /// <param name="file">The bundle that holds the character.</param>
    public void Setup(string poster, string file)
    {
        this.file = file;
        wasComing = false;
        sprite.SetSprite(poster, keepOldScale: true);
        Update();
    }

    public override void Update()
    {
        var isComing = AssetBundleManager.InDownLoading(file);
        downloadButton.Active = !isComing;
        downloadprogress.Owner.Active = isComing;
        SetDownloadProgress(AssetBundleManager.GetProgress(file));
        var isHere = wasComing && !isComing && AssetBundleManager.CheckIsCachInLocal(file);
        wasComing = isComing;
        if (isHere)
            Arrived?.Invoke();
    }

    public void SetDownloadProgress(float value)
    {
        downloadprogress.Value = value;
        downloadprogresslabel.Text = $"{(int)(value * 100f)}%";
    }
}
