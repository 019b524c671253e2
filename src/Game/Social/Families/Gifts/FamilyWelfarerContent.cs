using QXGame;

namespace QXFamily;

/// <summary>The family's gifts: for every day, for one's job, for Monday's place, and five chests for the own share of the week.</summary>
public class FamilyWelfarerContent : Component
{
    private const int PackGift = 3, OpenedHere = 68;

    /// <summary>A full bar is a little beyond the last chest.</summary>
    private const float FullBar = 260f;

    public FamilyGift[] gifts = [];
    public FamilyConWeek[] weekGiftBtn = [];
    public Slider slider;
    public Label totalProsperty;

    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    /// <summary>Gifts go by the server's day.</summary>
    public override void OnEnable() => FamilyHelper.Send(NetProtocols.C_UI_SEND_SYS_TIME, _ => Show());

    public override void Start()
    {
        Family.propersityCallback += Init;
        WQEngineNotifications.AlertManagerUpdate += Show;
        Show();
    }

    public override void OnDestroy()
    {
        Family.propersityCallback -= Init;
        WQEngineNotifications.AlertManagerUpdate -= Show;
    }

    [Callable]
    public void OnPacks() => IAPManager_New.OpenGiftDialog(PackGift, OpenedHere);

    public void Show()
    {
        if (this != null)
            Init(Family.mLocalPropersity);
    }

    private void Init(int share)
    {
        slider.Value = Math.Min(1f, share / FullBar);
        totalProsperty.Text = $"{share}";
        foreach (var gift in gifts)
            gift.Show();
        foreach (var chest in weekGiftBtn)
            chest.Show();
        FamilyMainPanel.instance.Alive()?.ShowWaiting();
    }
}
