namespace Shopvane;

/// <summary>Celebrates a new VIP level, and shows the figure that comes with it.</summary>
public sealed class UnLockRoleDialog : Component
{
    public SceneObject modelPos;
    public VipBadge badge;
    public Label label_desc;

    private Icon? _icon;

    public void SetUp(VipPrivilege vip)
    {
        WQEngineNotifications.RaiseSound("sndBadgeUp");
        badge.ShowLevel(vip.level);
        label_desc.Text = GameText.Of(vip.label, vip.barn);
        _icon = IAPManager_New.FaceOf(vip);
        QXItemModeMove.Place(modelPos, _icon?.modelUI)?.Get<Animation>()?.CrossFade(_icon!.showani);
    }

    /// <summary>Gives the player the new face at once.</summary>
    [Callable]
    public void OnChangeRole()
    {
        if (_icon != null)
            IconManager.ChooseHead(_icon.id);
        GameRegister.requestChange();
        WQUIManager.CloseDialog(Owner);
    }
}
