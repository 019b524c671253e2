namespace Shopvane;

/// <summary>One level in the row of all VIP levels.</summary>
public sealed class VipLevelMark : Component
{
    public VipBadge badge;
    public SceneObject reached, chosen;

    private Action open;

    public void Show(int level, bool isChosen, Action onOpen)
    {
        open = onOpen;
        badge.ShowLevel(level);
        badge.badge.color = Color.White.WithAlpha(level <= IAPManager_New.CurVipLevel || isChosen ? 1f : 0.6f);
        reached.Active = level <= IAPManager_New.CurVipLevel;
        chosen.Active = isChosen;
    }

    [Callable]
    public void OnClick() => open();
}
