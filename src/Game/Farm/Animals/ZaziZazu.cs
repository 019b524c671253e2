namespace Shopvane;

/// <summary>The little farm on the screen: small animals stroll in their field, and a row above tells what the player has for them.</summary>
public sealed partial class ZaziZazu : Component, IHardwareBackButtonHandler
{
    private const float SuccessDelay = 2.5f, WhiteDelay = 1.5f;

    /// <summary>How far apart animals are placed, if there is room.</summary>
    private const float Distance = 110f;

    private const int MostTries = 60, HalfAnimal = 50;

    /// <summary>How many animals live here from the first visit on.</summary>
    private const int Starters = 2;

    public SceneObject animalsParent, animalsPrefab, cloudPrefab, moodEffectPrefab;

    /// <summary>Asks before two animals have a child.</summary>
    public ZaziZazuAnimalsMoods animalsMoodGroup;

    public ZaziZazuShop shop;

    /// <summary>The row at the top that tells what the player has.</summary>
    public WQHud zaziZazuHud;

    public Label zaziZazuNumLabel, zaziZazuMoodLabel, moodTimeLabel;
    public SceneObject shopButton, BackHomeDown;

    /// <summary>Leads to the robot's window until the player has bought the robot.</summary>
    public SceneObject robotButton;

    /// <summary>The robot itself, beside the trough.</summary>
    public SceneObject robot;

    /// <summary>Tell where the way back leads: to the farm or to the market, wherever the player came from.</summary>
    public Sprite homeIcon;
    public Label homeText;

    /// <summary>Tells whose farm this is during a visit.</summary>
    public SceneObject visitHud;

    public Sprite iconSprite;
    public Label nameLabel, levelLabel;

    private WQHud? oldHud;

    /// <summary>The newborn animal that waits to be shown.</summary>
    [Runtime] public ZaziZazuAnimals? newAnimal;

    /// <summary>The open little farm, or null.</summary>
    public static ZaziZazu? Instance { get; private set; }

    /// <summary>The friend who is visited. Set by whoever opens a friend's little farm.</summary>
    public static FriendInfo? curFriendInfo { get; set; }

    public bool isVisitMode { get; private set; }

    private static ZaziZazuManager Model => ZaziZazuManager.Instance!;

    public override void Attached() => Instance = this;

    /// <param name="isVisitMode">Shows a friend's animals, which the player can only look at.</param>
    public void Setup(bool isVisitMode)
    {
        this.isVisitMode = isVisitMode;
        if (!isVisitMode && Model.zaziZazuAnimalsNum == 0)
        {
            for (var i = 0; i < Starters; i++)
                Model.NewAnimalsObj(ZaziZazuAnimalsCategory.Starter);
            WQGameManager.RequestSaveUserBlob();
        }
        foreach (var animal in (isVisitMode ? Model.zaziZazuVistAnimals : Model.zaziZazuAnimals).Values)
            Show(animal, animal.id switch
            {
                1 => new Vector3(-100f, 80f, 0f),
                2 => new Vector3(100f, -50f, 0f),
                _ => FreePlace(500),
            });
        if (OnTheFarm.IsFar)
            (homeIcon.SpriteName, homeText.Key) = ("place-market", "ui_Market");
        zaziZazuHud.Owner.Active = shopButton.Active = !isVisitMode;
        visitHud.Active = isVisitMode;
        if (!isVisitMode || curFriendInfo is not { } friend)
            return;
        nameLabel.Text = friend.name;
        levelLabel.Text = $"{friend.level}";
        IconManager.PopulateFriendHead(friend, iconSprite);
    }

    public override void Start()
    {
        StartRoutine(CreateCloud());
        if (WQUIManager.Instance is { } ui)
            (oldHud, ui.CurrentHud) = (ui.CurrentHud, zaziZazuHud);
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        WQEngineNotifications.VisitedZaziZazu += EnteredZaziZazu;
        WQEngineNotifications.RaiseVisitZaziZazu(true);
        if (isVisitMode)
            return;
        lessons = StartRoutine(AdvanceQuest());
        isRewardDue = BuyJijiaDialog.IsBought;
        if (isRewardDue)
            StartRoutine(GetOfflineReward());
    }

    public override void Update()
    {
        zaziZazuNumLabel.Text = $"{Model.GetAnimalsNum()}/{Model.animalsMaxNum}";
        zaziZazuMoodLabel.Text = $"{Model.ZaziZazuMoodNum}/{Model.moodMaxNum}";
        moodTimeLabel.Text = Text("NextHeart", Model.ProgressStr);
        robotButton.Active = !isVisitMode && !BuyJijiaDialog.IsBought && !Lessons.IsFTUEActive() && PaymentSDK.IsNetworkOpen() && !GameCenter.isClear;
        robot.Active = !isVisitMode && BuyJijiaDialog.IsBought;
        moodTimeLabel.Owner.Active = Model.ZaziZazuMoodNum < Model.moodMaxNum;
    }

    public override void OnDestroy()
    {
        Instance = null;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQEngineNotifications.VisitedZaziZazu -= EnteredZaziZazu;
        if (App.IsQuitting)
            return;
        if (WQUIManager.Instance is { } ui)
        {
            ui.CurrentHud = oldHud;
            // The player may be elsewhere by now, if the little farm was opened behind the clouds.
            ui.SwitchHUD(WQGameStateManager.Instance?.CurrentState?.GetHUDPrefab());
        }
        StartLastLesson();
        WQEngineNotifications.RaiseVisitZaziZazu(false);
        if (!isVisitMode && !isRewardDue)
            RememberTime();
    }

    [Callable]
    public void OnDialogClosing()
    {
        // What an animal is still busy with is finished and paid before the player goes.
        foreach (var begun in animalsParent.GetAllInChildren<ZaziZazuProgress>())
            begun.Finish();
        BreakOffLesson();
        BouncyArrow.RemoveArrow();
    }

    [Callable]
    public void OnCloseButtonClick() => WQUIManager.CloseDialog(Owner);

    /// <summary>Closes whatever lies over the meadow first.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = !animalsMoodGroup.Owner.Active && !shop.isOpen;
        if (animalsMoodGroup.Owner.Active)
            animalsMoodGroup.OnCancelButtonClick();
        else if (shop.isOpen)
            shop.OnCloseButtonClick();
    }

    [Callable]
    public static void OnRobot() => WQUIManager.Instance?.OpenCustomDialog<BuyJijiaDialog>();

    [Callable]
    public void OnShopButtonClick() => shop.OnOpenButtonClick();

    [Callable]
    public static void OnMoneyClick() => StorePanel.Open(InventoryHelper.SoftCurrency);

    [Callable]
    public static void OnAnimalCountButtonClick() => OfferPlace("BuyPlace");

    [Callable]
    public static void OnMoodCountButtonClick() => Ask(Text("BuyHeart", ZaziZazuManager.MoodPrice), () =>
        Pay(ZaziZazuManager.MoodPrice, static () => Model.zaziZazuMoodNum++));

    /// <summary>Adds a new animal, which is saved from now on and strolls about at once.</summary>
    public ZaziZazuAnimals BuyAnimals(int id, Vector3 localPosition) => Show(Model.NewAnimalsObj(id), localPosition);

    public ZaziZazuAnimals? GetZaziZazuAnimalsByObj(ZaziZazuAnimalObject obj) =>
        animalsParent.GetAllInChildren<ZaziZazuAnimals>(includeInactive: true).Find(animal => animal.zaziZazuAnimalObject == obj);

    public static void ShowAnimalsInfoGroup(ZaziZazuAnimals animal)
    {
        WQUIManager.Instance?.OpenCustomDialog<ZaziZazuAnimalsInfo>()?.Setup(animal);
        BouncyArrow.DetachArrow(animal.Owner);
    }

    public void ShowAnimalsMoodGroup(ZaziZazuAnimals animal1, ZaziZazuAnimals animal2) => animalsMoodGroup.Setup(animal1, animal2);

    internal static string Text(string key, object? value = null) => VLoc.T2("Dialogs", "LittleFarm_" + key, "value", value) ?? "";

    /// <param name="range">How far from the middle at most.</param>
    internal Vector3 FreePlace(int range)
    {
        // A narrow window doesn't show the sides of the field.
        var side = Math.Clamp((int)Screen.UnitWidth / 2 - HalfAnimal, 1, range);
        Vector3 place;
        var tries = 0;
        do
            place = new Vector3(Rng.Range(-side, side), Rng.Range(-range, range), 0f);
        while (!IsInScreen(place) || tries++ < MostTries && IsTaken());
        return place;

        bool IsTaken() =>
            animalsParent.GetAllInChildren<ZaziZazuAnimals>().Exists(other => Vector3.Distance(other.Owner.LocalPosition, place) < Distance);
    }

    /// <summary>Whether a place is inside the field, which is a rhombus on the screen.</summary>
    internal static bool IsInScreen(Vector3 place)
    {
        var half = place.X / 2f;
        return half - place.Y is >= -210f and <= 350f && half + place.Y is >= -350f and <= 210f && place.Y <= 140f;
    }

    private ZaziZazuAnimals Show(ZaziZazuAnimalObject animal, Vector3 localPosition)
    {
        var made = Instantiate(animalsPrefab, animalsParent);
        made.Name = $"ZaziZazuAnimals:id={animal.id} name={animal.category.name}";
        made.LocalPosition = localPosition;
        var shown = made.Get<ZaziZazuAnimals>()!;
        shown.Setup(this, animal);
        return shown;
    }

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is null or "currency")
            zaziZazuHud.UpdateHudResources(itemName, amount, delta);
    }

    private static bool EnteredZaziZazu() => Instance != null;
}
