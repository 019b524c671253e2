namespace Shopvane;

/// <summary>Shows the player's own face, and follows every change.</summary>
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
