using PlayerSuitClothHelper;

namespace Shopvane;

/// <summary>Here the player chooses how others see them: as their own figure, as somebody else, or as a photo.</summary>
public partial class GameRegister : Component
{
    /// <summary>The model on the turntable.</summary>
    public SceneObject characterContainer;

    public QXItemModeMove turntable;

    /// <summary>The list of heads. Its first child is the template of all.</summary>
    public Grid iconGrid;

    public Label label_roleName;

    /// <summary>Shown for a head that the player has, and for one that must be paid for.</summary>
    public SceneObject startOkObj, startPayObj;

    public Label label_paydesc;

    /// <summary>Hidden where photos can't be read.</summary>
    public SceneObject photoBtn;

    /// <summary>Shown in place of a model that isn't downloaded yet.</summary>
    public CreateCharacterDownload download;

    private CharacterCard? selectCard;

    public static GameRegister? Instance { get; private set; }

    /// <summary>From where the dialog was opened, for the statistics.</summary>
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

    /// <summary>Takes the chosen head, or has the player pay for it first.</summary>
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

    /// <summary>Unlocks a head that was paid for, even if the dialog has closed or shows another one by now.</summary>
    private static void Unlock(Icon icon)
    {
        icon.IsLock = false;
        MarketTools.Notice("VPaySuccess");
        Fetch(icon);
        if (Instance is { } dialog)
            dialog.Refresh();
    }

    /// <summary>Downloads the model of a head. If it doesn't arrive, the player can ask again with the same button.</summary>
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
