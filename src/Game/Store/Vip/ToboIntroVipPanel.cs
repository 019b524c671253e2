namespace Shopvane;

/// <summary>Shows what each VIP level brings, on a page for each. It opens on the player's own.</summary>
public sealed class ToboIntroVipPanel : Component
{
    public Label titleLabel, waitingLabel, faceLabel;
    public VipBadge badge;
    public Sprite faceIcon;
    public SceneObject modelPos, leftButton, rightButton;
    public Label barnNow, barn, chestsNow, chests, face;
    public Grid levels;

    private int page;

    private static int Last => IAPManager_New.VipPrivilegeList.Count - 1;

    public override void Start() => SetPage(IAPManager_New.CurVipLevel);

    [Callable]
    public void OnLeft() => SetPage(page - 1);

    [Callable]
    public void OnRight() => SetPage(page + 1);

    private void SetPage(int level)
    {
        if (page != 0)
            WQEngineNotifications.RaiseSound("sndBookFx");
        page = Math.Clamp(level, 1, Last);
        var (now, then) = (IAPManager_New.CurVip, IAPManager_New.VipPrivilegeList[page]);
        var isReached = page <= IAPManager_New.CurVipLevel;
        titleLabel.Text = then.Title;
        waitingLabel.Text = VLoc.T2("Dialogs", isReached ? "Shop_VipYours" : "Shop_VipWaits", "level", page) ?? "";
        badge.ShowLevel(page);
        barn.Text = VLoc.T2("Dialogs", "Shop_VipBarn", "count", then.barn) ?? "";
        chests.Text = VLoc.T2("Dialogs", "Shop_VipChests", "count", then.box) ?? "";
        barnNow.Text = isReached || now.barn == 0 ? "" : VLoc.T2("Dialogs", "Shop_VipNow", "what", "+" + now.barn) ?? "";
        chestsNow.Text = isReached ? "" : VLoc.T2("Dialogs", "Shop_VipNow", "what", now.box) ?? "";
        var look = IAPManager_New.FaceOf(then);
        IconManager.Show(look?.id ?? 0, faceIcon);
        face.Key = faceLabel.Key = "Dialogs:" + look?.name;
        QXItemModeMove.Place(modelPos, look?.modelVisual)?.Get<Animation>()?.CrossFade(look!.showani);
        leftButton.Active = page > 1;
        rightButton.Active = page < Last;
        levels.Fill<VipLevelMark, int>(Enumerable.Range(1, Last), (mark, one) => mark.Show(one, one == page, () => SetPage(one)));
    }
}
