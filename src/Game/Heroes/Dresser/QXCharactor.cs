using PlayerSuitClothHelper;

namespace Shopvane;

/// <summary>
/// The dressing room: the player chooses girl or boy, and dresses the figure on the turntable piece by piece or by dice. A newcomer begins here.
/// </summary>
public class QXCharactor : Component, IHardwareBackButtonHandler
{
    private const string FirstStart = "WQBootstrapFirstTime";
    private const float IdleSeconds = 5f, HopHeight = 8f, WaveSeconds = 0.8f;

    private static readonly PlyerClothConfEnum[] Pieces =
        [PlyerClothConfEnum.Hair, PlyerClothConfEnum.Face, PlyerClothConfEnum.Body, PlyerClothConfEnum.HairColor, PlyerClothConfEnum.FaceSkin];

    private static readonly PerRun<List<PlyerSuitClothConf>> suit = new(static () => []);

    /// <summary>Called when the player has confirmed an outfit.</summary>
    public static Action? OnChangeSuitEvt;

    /// <summary>Where the figure stands.</summary>
    public SceneObject roleParent;

    public QXItemModeMove turntable;
    public Checkbox manCheckBox, womanCheckBox;

    /// <summary>Hidden for a newcomer, who has nothing to go back to.</summary>
    public SceneObject closeBtn;

    public Label enterLabel;

    private PlayerSuitCloth? playerCloth;
    private Gender curGender = Gender.Female;
    private bool isFirst, isLeaving;
    private float floor;

    /// <summary>Whether the player has no figure yet.</summary>
    public static bool IsFirstTime => Prefs.GetInt(FirstStart) == 0;

    /// <summary>The open dressing room, if any.</summary>
    public static QXCharactor? Instance { get; private set; }

    /// <summary>What is worn now, in the order hair, face, clothes, hair colour, skin colour.</summary>
    public static List<PlyerSuitClothConf> curSuitInfo => suit.Value;

    public static string curSuitStr => string.Join('|', curSuitInfo.Select(static piece => piece.id));

    /// <summary>Called when the player changes between girl and boy, as other pieces fit then.</summary>
    public Action<Gender>? ChangeGenderCallback { get; set; }

    public Gender Gender => curGender;

    public override void Awake()
    {
        Instance = this;
        floor = roleParent.LocalPosition.Y;
        isFirst = IconManager.IsNewcomer;
        if (!isFirst)
            curGender = GameRegister.PlayerSex;
        PlayerSuitClothConfManager.CurGender = curGender;
        PlayerSuitClothConfManager.OnSuitClothChange(GameRegister.PlayerSuit);
        closeBtn.Active = !isFirst;
        enterLabel.Key = isFirst ? "Dialogs:Dresser_Enter" : "Dialogs:Dresser_Done";
        SetUp();
        (curGender == Gender.Man ? manCheckBox : womanCheckBox).IsOn = true;
    }

    public override void Start()
    {
        FmRequest.Send(NetProtocols.C_UI_SEND_SYS_TIME);
        StartRoutine(PlayerUIRoleAnim());
    }

    /// <summary>Lessons wait until the player is dressed.</summary>
    public override void OnEnable() => WQActionManager.Instance?.Enabled = false;

    public override void OnDisable() => WQActionManager.Instance?.Enabled = true;

    [Callable]
    public void OnMenGender(bool check) => Choose(Gender.Man, check);

    [Callable]
    public void OnWoMenGender(bool check) => Choose(Gender.Female, check);

    /// <summary>Puts the figure on the turntable, in the suit that was chosen for its sex.</summary>
    public void SetUp()
    {
        curSuitInfo.Clear();
        curSuitInfo.AddRange(PlayerSuitClothConfManager.CurrentSuit.Split('|')
            .Select(static id => int.TryParse(id, out var number) ? PlayerSuitClothConfManager.GetConfById(number) : null).OfType<PlyerSuitClothConf>());
        var hero = WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(curGender == Gender.Man ? "owner_Player_Boy" : "owner_Player_Girl");
        var figure = QXItemModeMove.Place(roleParent, hero?.visualUI);
        turntable.m_TargetItem = figure;
        playerCloth = figure?.GetInChildren<PlayerSuitCloth>(includeInactive: true);
        ChangeUIRoleSuit();
    }

    public void ChangeUIRoleSuit() => playerCloth.Alive()?.SetCloth(SocialNet.UserID, curSuitStr);

    /// <summary>The suit with one piece changed.</summary>
    public static string SuitWith(PlyerSuitClothConf piece) => string.Join('|', curSuitInfo.Select(worn => worn.kind == piece.kind ? piece.id : worn.id));

    public void ChangePlayerSuitCloth(PlyerSuitClothConf temConf)
    {
        if (curSuitInfo.FindIndex(worn => worn.kind == temConf.kind) is var at and >= 0)
            curSuitInfo[at] = temConf;
        ShowSuit();
        WQEngineNotifications.RaiseSound("sndSelectComplete");
    }

    /// <summary>The dice decide, after some hesitation.</summary>
    [Callable]
    public void RandomSelect() => StartRoutine(Tumble());

    /// <summary>Makes the figure the player's own, and leaves.</summary>
    [Callable]
    public void EnterGame()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        Prefs.SetInt(GameRegister.PLAYERKEY_SEX, (int)curGender);
        var own = curGender == Gender.Man ? IconManager.OwnBoy : IconManager.OwnGirl;
        var isOtherFace = isFirst || IconManager.IsOwnFigure(IconManager.OwnHeadId) && IconManager.OwnHeadId != own;
        if (isOtherFace)
            IconManager.ChooseHead(own, isFirst ? IconManager.ICON_TYPE_SYSTEM : IconManager.OwnHeadType);
        Prefs.SetString(GameRegister.PLAYERKEY_ROLESUIT, curSuitStr);
        Prefs.SetInt(FirstStart, 1);
        // A player who has just dressed gets no more offers until tomorrow.
        OfferOfDay.Note();
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        PlayerSuitClothConfManager.OnSuitClothChange(curSuitStr);
        OnChangeSuitEvt?.Invoke();
        if (isFirst)
            GameRegister.PlayerRegister();
        else if (isOtherFace)
            GameRegister.requestChange();
        StartRoutine(Leave());
    }

    /// <summary>Leaves everything as it was.</summary>
    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        if (isFirst)
            (flags.BackButtonEnabled, flags.CloseDialogInEngine) = (false, false);
    }

    private void Choose(Gender gender, bool check)
    {
        if (!check || gender == curGender)
            return;
        PlayerSuitClothConfManager.OnSuitClothChange(curSuitStr);
        PlayerSuitClothConfManager.CurGender = curGender = gender;
        SetUp();
        ChangeGenderCallback?.Invoke(gender);
    }

    private void ShowSuit()
    {
        ChangeUIRoleSuit();
        WQEngineNotifications.RaisePlayerSuitClothChangEvent(curSuitStr);
        roleParent.LocalPosition = roleParent.LocalPosition with { Y = floor };
        Tween.Y(roleParent, floor + HopHeight, 0.12f).With(Ease.OutQuad).Then(() => Tween.Y(roleParent, floor, 0.12f).With(Ease.InQuad));
    }

    private IEnumerator Tumble()
    {
        for (var i = 0; i < 4; i++)
        {
            curSuitInfo.Clear();
            foreach (var kind in Pieces)
                if (PlayerSuitClothConfManager.GetConfByType(kind, curGender) is { Count: > 0 } choice)
                    curSuitInfo.Add(Rng.Pick(choice));
            ShowSuit();
            WQEngineNotifications.RaiseSound("sndTab");
            yield return Wait.RealSeconds(0.14f);
        }
    }

    private IEnumerator Leave()
    {
        turntable.RotateTo(QXItemModeMove.ToPlayer, 0.25f);
        playerCloth.Alive()?.Get<Animation>()?.CrossFade("wave");
        yield return Wait.RealSeconds(WaveSeconds);
        if (isFirst)
            CloudTransition.Cover(OnClose);
        else
            OnClose();
    }

    private IEnumerator PlayerUIRoleAnim()
    {
        for (var i = 0; ; i++)
        {
            yield return Wait.RealSeconds(IdleSeconds);
            if (!isLeaving)
                playerCloth.Alive()?.Get<Animation>()?.CrossFade(i % 2 == 0 ? "idle_char2" : "idle_char", 0.5f);
        }
    }
}
