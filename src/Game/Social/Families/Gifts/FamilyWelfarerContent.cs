using QXGame;

namespace QXFamily;

/// <summary>The family's gifts: for every day, for the member's job, for the family's weekly place, and five chests for the player's contribution.</summary>
public class FamilyWelfarerContent : Component
{
    internal const int OpenedHere = 68;

    private const float PackPause = 5f;
    private const int Hamper = 3;

    /// <summary>The contribution that fills the bar: a little more than the last chest needs.</summary>
    private const float FullBar = 260f;

    public FamilyGift[] gifts = [];
    public FamilyConWeek[] weekGiftBtn = [];
    public FamilyPack[] packs = [];

    /// <summary>Offers a gift for watching a film. Hidden when there is none today.</summary>
    public SceneObject film;

    public Sprite filmIcon;
    public Label filmAmount;
    public Slider slider;
    public Label totalProsperty;

    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    /// <summary>Asks for the server's time first: the gifts follow its days.</summary>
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

    /// <summary>Shows a film. The gift for it comes once a day, and only if the film was watched to its end.</summary>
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

    /// <summary>Lets the price of one package after another move, and none twice in a row.</summary>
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

    /// <summary>The large hamper is a gift to the hall, so the family counts it as a contribution.</summary>
    private static void OnBought(Currency gift)
    {
        if (gift.id == Hamper)
            FmRequest.WhenConnected(static () => FmRequest.Send(NetProtocols.C_UI_ALLY_BOX_CONTRI));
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
