namespace Shopvane;

/// <summary>Shows a letter that waves from a mailbox as long as there are any.</summary>
public class ShowsPost : Component
{
    public SceneObject? news;

    public override void Start()
    {
        LocalMail.Changed += Show;
        Show();
    }

    public override void OnDestroy() => LocalMail.Changed -= Show;

    private void Show() => news.Show(LocalMail.Count > 0);
}
