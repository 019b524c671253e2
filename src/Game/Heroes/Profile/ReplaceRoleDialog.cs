namespace Shopvane;

/// <summary>New looks that can be bought, one at a time on the turntable. A player who buys one wears it at once.</summary>
public class ReplaceRoleDialog : Component
{
    private const int ToldByNews = 39;

    public SceneObject modelPos;
    public QXItemModeMove turntable;
    public SceneObject leftNavigateButton, rightNavigateButton;
    public Label nameLabel, label_desc;

    /// <summary>Shows the companion who comes with the look. Empty if the player already has that companion.</summary>
    public SceneObject petPos;
    public Label petLabel;

    private List<Icon> _iconList = [];
    private int _pageIndex, _openPos = ToldByNews;

    /// <summary>Sets the looks on offer. Without this call they are all those that the player can still buy.</summary>
    /// <param name="openPos">From where it was opened, for the statistics.</param>
    public void Setup(List<Icon> list, int openPos) => (_iconList, _openPos) = (list, openPos);

    public override void Start()
    {
        if (_iconList.Count == 0)
            _iconList = IconManager.getLockRoleList();
        if (_iconList.Count == 0)
        {
            // The player has all looks.
            OnClose();
            return;
        }
        setPage(Rng.Range(0, _iconList.Count));
    }

    [Callable]
    public void OnLeftClicked() => setPage(_pageIndex - 1);

    [Callable]
    public void OnRightClicked() => setPage(_pageIndex + 1);

    [Callable]
    public void OnChangeRole()
    {
        var icon = _iconList[_pageIndex];
        PaymentSDK.doCharge(icon.chargeId, _openPos, nameLabel.Text, () =>
        {
            icon.IsLock = false;
            IconManager.ChooseHead(icon.id);
            GameRegister.requestChange();
            MarketTools.Notice("VPaySuccess");
            if (this != null)
                OnClose();
        });
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    private void setPage(int index)
    {
        if (index < 0 || index >= _iconList.Count)
            return;
        _pageIndex = index;
        var icon = _iconList[index];
        nameLabel.Key = "Dialogs:" + icon.name;
        PocketMoneyPill.ShowPrice(label_desc, icon.chargeId);
        leftNavigateButton.Active = index > 0;
        rightNavigateButton.Active = index < _iconList.Count - 1;
        var figure = IconManager.PlaceFigure(modelPos, icon.id);
        turntable.m_TargetItem = figure;
        figure?.Get<Animation>()?.CrossFade(icon.showani);
        var friend = icon.pet is { IsLock: true } pet ? pet : null;
        QXItemModeMove.Place(petPos, friend?.modelUI);
        petLabel.Text = friend is null ? "" : VLoc.T2("Dialogs", "NewLook_With", "name", VLoc.T("Dialogs", friend.name ?? "") ?? "") ?? "";
    }
}
