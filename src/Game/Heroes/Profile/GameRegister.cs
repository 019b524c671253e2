using PlayerSuitClothHelper;

namespace Shopvane;

/// <summary>Where the player chooses by whom to be shown: the own figure, somebody else, or a photo.</summary>
public partial class GameRegister : Component
{
    /// <summary>The model on the turntable.</summary>
    public SceneObject characterContainer;

    public QXItemModeMove turntable;

    /// <summary>The heads; its first child is their template.</summary>
    public Grid iconGrid;

    public Label label_roleName;

    /// <summary>For a head that the player has, and for one that must be paid for.</summary>
    public SceneObject startOkObj, startPayObj;

    public Label label_paydesc;

    /// <summary>Away where photos cannot be read.</summary>
    public SceneObject photoBtn;

    /// <summary>Shown in place of a model that isn't here yet.</summary>
    public CreateCharacterDownload download;

    private CharacterCard? selectCard;

    public static GameRegister? Instance { get; private set; }

    /// <summary>From where it was opened, for the statistics.</summary>
    public int OpenPos { get; set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        MarketIconManager.RaiseIconUsed();
        download.Arrived += Refresh;
        photoBtn.Active = HeadPhotos.Source is not null;
        iconGrid.Fill<CharacterCard, Icon>(IconManager.allIconList.Where(IsOffered), (card, icon) => card.Setup(this, icon));
        var cards = iconGrid.Owner.GetAllInChildren<CharacterCard>();
        OnIconSelected(cards.Find(static card => card.icon.id == IconManager.OwnHeadId) ?? cards[0]);
    }

    public void OnIconSelected(CharacterCard card)
    {
        selectCard.Alive()?.Selected(false);
        selectCard = card;
        card.Selected(true);
        updateIcon();
    }

    /// <summary>Takes the head that is shown, or pays for it first.</summary>
    [Callable]
    public void OnStartGame()
    {
        if (selectCard == null || !selectCard.icon.use)
            return;
        var icon = selectCard.icon;
        if (icon.IsLock && IAPManager_New.LevelWith(icon) is not null)
        {
            WQUIManager.Instance?.OpenCustomDialog<ToboIntroVipPanel>();
            return;
        }
        if (icon.IsLock)
        {
            PaymentSDK.doCharge(icon.chargeId, OpenPos, label_roleName.Text, () => Unlock(icon), picture: selectCard.sprite_Icon.SpriteName);
            return;
        }
        IconManager.ChooseHead(icon.id);
        requestChange();
        OnBack();
    }

    [Callable]
    public void StartDownLoadAsset() => Fetch(selectCard!.icon);

    [Callable]
    public static void OnUploadIcon() => WQUIManager.Instance?.OpenCustomDialog<CharacterHead>();

    [Callable]
    public void OnBack() => WQUIManager.CloseDialog(Owner);

    private static bool IsOffered(Icon icon) => !IconManager.IsOwnFigure(icon.id) || icon.sex == (int)PlayerSex;

    /// <summary>Also when the dialog has closed or shows somebody else by now.</summary>
    private static void Unlock(Icon icon)
    {
        icon.IsLock = false;
        MarketTools.Notice("VPaySuccess");
        Fetch(icon);
        if (Instance is { } dialog)
            dialog.Refresh();
    }

    /// <summary>What doesn't arrive can be asked for again with the same button.</summary>
    private static void Fetch(Icon icon)
    {
        if (icon.Bundle is { } bundle)
            StartLoader.Instance.LoadAssetbyName(bundle.assetname, bundle.file, null, null, static _ =>
                ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Heads_DownloadFailed") ?? "", 3f));
    }

    private void Refresh()
    {
        foreach (var card in iconGrid.Owner.GetAllInChildren<CharacterCard>())
            card.UpdateLock();
        updateIcon();
    }

    private void updateIcon()
    {
        var icon = selectCard!.icon;
        label_roleName.Key = "Dialogs:" + icon.name;
        startOkObj.Active = icon.use && !icon.IsLock;
        startPayObj.Active = icon.use && icon.IsLock;
        if (IAPManager_New.LevelWith(icon) is { } vip)
            PocketMoneyPill.ShowWord(label_paydesc, vip.Title);
        else
            PocketMoneyPill.ShowPrice(label_paydesc, icon.chargeId);
        var bundle = icon.Bundle;
        var isHere = bundle is null || AssetBundleManager.Open(bundle.file);
        download.Owner.Active = !isHere;
        if (!isHere)
            download.Setup(icon.showposter, bundle!.file);
        if (QXItemModeMove.Place(characterContainer, isHere ? bundle?.assetname ?? icon.modelUI : null) is not { } figure)
            return;
        turntable.m_TargetItem = figure;
        figure.Add<HeroUIBehavior>().Setup(icon.modelaniList.FirstOrDefault(), [.. icon.modelaniList.Skip(1), icon.showani]);
        figure.Get<Animation>()?.CrossFade(icon.showani);
    }
}
