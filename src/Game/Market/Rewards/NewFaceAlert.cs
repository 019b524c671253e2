namespace Shopvane;

/// <summary>The mark at the player's picture, shown while there are new faces to choose from.</summary>
public class NewFaceAlert : Component
{
    public SceneObject alert;

    public override void Awake()
    {
        MarketIconManager.UnlockIcon += ShowNew;
        MarketIconManager.IconUsed += Refresh;
        Refresh();
    }

    public override void OnDestroy()
    {
        MarketIconManager.UnlockIcon -= ShowNew;
        MarketIconManager.IconUsed -= Refresh;
    }

    private void ShowNew(UserIcon face) => alert.Active = true;

    private void Refresh() => alert.Active = MarketIconManager.GetIconRedPointTipNums() > 0;
}
