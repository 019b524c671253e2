namespace Shopvane;

/// <summary>Shows how far the player is from the next VIP level.</summary>
public sealed class VipProgress : Component
{
    private const float GrowSeconds = 0.5f;

    public VipBadge sprite_VipLevel;

    /// <summary>Hidden at the highest level.</summary>
    public VipBadge? label_VipNext;

    public Slider Vipprogress;
    public Label label_Vipdesc;

    private int shown = -1;

    public override void Update()
    {
        var total = IAPManager_New.RechargeCount;
        if (total == shown)
            return;
        var (level, levels) = (IAPManager_New.CurVipLevel, IAPManager_New.VipPrivilegeList);
        var next = levels.ElementAtOrDefault(level + 1);
        sprite_VipLevel.ShowLevel(level);
        label_VipNext.Alive()?.Show(next?.level ?? 0);
        label_Vipdesc.Text = next is null
            ? GameText.Of("vip_top")
            : VLoc.T2("Dialogs", "Shop_VipNext", "money", PayConstant.Words(10 * (next.recharge - total)), "level", level + 1) ?? "";
        var share = next is null ? 1f : total / (float)next.recharge;
        if (shown < 0)
            Vipprogress.Value = share;
        else
            Tween.Value(() => Vipprogress.Value, value => Vipprogress.Value = value, share, GrowSeconds, this).InRealTime();
        shown = total;
    }
}
