namespace Shopvane;

/// <summary>Shows the player's own face, also after another was chosen.</summary>
public class OwnHead : Component
{
    public override void Start()
    {
        IconManager.UpdatePlayerHead += Show;
        Show();
    }

    public override void OnDestroy() => IconManager.UpdatePlayerHead -= Show;

    private void Show() => IconManager.ShowOwnHead(Get<Sprite>());
}
