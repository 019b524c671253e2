using QXGame;

namespace QXFamily;

/// <summary>The family's gifts: for every day, for one's job, for Monday's place, and five chests for the own share of the week.</summary>
public class FamilyWelfarerContent : Component
{
    internal const int OpenedHere = 68;

    private const float PackPause = 5f;
    private const int Hamper = 3;

    /// <summary>A full bar is a little beyond the last chest.</summary>
    private const float FullBar = 260f;

    public FamilyGift[] gifts = [];
    public FamilyConWeek[] weekGiftBtn = [];
    public FamilyPack[] packs = [];

    /// <summary>For who would like to watch a film today.</summary>
    public SceneObject film;

    public Sprite filmIcon;
    public Label filmAmount;
    public Slider slider;
    public Label totalProsperty;

    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    /// <summary>Gifts go by the server's day.</summary>
    public override void OnEnable()
    {
        FamilyHelper.Send(NetProtocols.C_UI_SEND_SYS_TIME, _ => Show());
        StartRoutine(PlayButtonAnimation());
    }

    public override void Start()
    {
        Family.propersityCallback += Init;
        WQEngineNotifications.AlertManagerUpdate += Show;
        GiftPackageDialog_Small.Bought += OnBought;
        Show();
    }

    public override void OnDestroy()
    {
        Family.propersityCallback -= Init;
        WQEngineNotifications.AlertManagerUpdate -= Show;
        GiftPackageDialog_Small.Bought -= OnBought;
    }

    /// <summary>What it brings is given for the whole film only, and once a day.</summary>
    [Callable]
    public void OnFilm() => QRNSDKAssist.ShowCommonDomobVideo(QRNSDKAssist.FamilyGift, () =>
    {
        if (FamilyGifts.Take(FamilyGiftType.ADConGift) is not { } gift)
            return;
        FamilyGifts.Give(gift, film.Alive() ?? FamilyMainPanel.instance!.Owner);
        Show();
    }, "");

    public void Show()
    {
        if (this != null)
            Init(Family.mLocalPropersity);
    }

    /// <summary>One after another, and none twice in a row.</summary>
    private IEnumerator PlayButtonAnimation()
    {
        FamilyPack? last = null;
        while (true)
        {
            yield return Wait.Seconds(PackPause);
            var open = packs.Where(pack => pack.Owner.ActiveInHierarchy && pack != last).ToList();
            if (open.Count == 0)
                continue;
            last = open[Rng.Range(0, open.Count)];
            last.Play();
        }
    }

    /// <summary>The large hamper is meant for the hall: the family counts it as a share.</summary>
    private static void OnBought(Currency gift)
    {
        if (gift.id == Hamper)
            FmRequest.Send(NetProtocols.C_UI_ALLY_BOX_CONTRI);
    }

    private void Init(int share)
    {
        slider.Value = Math.Min(1f, share / FullBar);
        totalProsperty.Text = $"{share}";
        foreach (var gift in gifts)
            gift.Show();
        film.Active = FamilyGifts.CanTake(FamilyGiftType.ADConGift) && QRNSDKAssist.HasPosVideo(QRNSDKAssist.FamilyGift);
        film.Parent!.Get<Grid>()!.Reposition();
        if (FamilyGifts.Of(FamilyGiftType.ADConGift)?.Goods is [var item, ..])
            PriceTag.Show(filmIcon, filmAmount, item.key, item.amount);
        foreach (var chest in weekGiftBtn)
            chest.Show();
        FamilyMainPanel.instance.Alive()?.ShowWaiting();
    }
}
