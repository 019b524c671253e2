namespace Shopvane;

/// <summary>The player's companions: who they are, what they help with, how they gain levels and what they like. Coins fall at their feet.</summary>
public partial class JueseUpDialog : Component
{
    /// <summary>From where the dialog was opened, for the statistics.</summary>
    public const int TappedOnFarm = 44, OpenedByHud = 43;

    private const int FirstCoins = 2, MostCoins = 4;

    /// <summary>The area in which coins lie, in the coordinates of their panel.</summary>
    private static readonly Rect CoinRoom = new(-130f, 50f, 510f, 30f);

    private const float CoinDistance = 100f, Reach = 60f;

    /// <summary>The figure's place on the turntable.</summary>
    public SceneObject modelParent;

    public QXItemModeMove turntable;

    /// <summary>The row of all companions. Its first child is the template of all.</summary>
    public Grid list;

    public Label nameLabel, levelLabel, reduceDesc1, speechLabel;

    /// <summary>How much the companion helps now or from the first day on, and how much at the last level.</summary>
    public Label accelerateUp, accelerateFull;

    public Slider share;

    /// <summary>Shown only for companions who have moods.</summary>
    public SceneObject foodPart;

    /// <summary>Shown for all others, and for those who aren't here yet: they introduce themselves.</summary>
    public SceneObject chatPart;

    public Label chatLabel;

    public Label likesLabel, moodLabel;
    public CompanionFood[] foods = [];

    public SceneObject levelupBtn, levelupSpBtn, levelUpFull, buyBtn;
    public Label nextLevelLabel, tenLevelsLabel;

    /// <summary>The icons of what levels and companions are paid with.</summary>
    public Sprite levelUpIcon, buyIcon;

    public Label levelUpCost, buyCost;

    /// <summary>Flashes when the companion has been bought or has gained a level.</summary>
    public SceneObject levelupEffect;

    /// <summary>The panel in which coins lie, and the place where they come from. The panel's first child is their template.</summary>
    public SceneObject groovePanel, initFallPosObj;

    /// <summary>How much higher than both ends coins fly, and how much of their way they cover in a second.</summary>
    public float flyOffsetY = 110f, flySpeed = 1.4f;

    private int curIndex;
    private Vector3? lastCoin;
    private float besideTen;

    /// <summary>From where the dialog was opened, for the statistics.</summary>
    public static int OpenPos { get; private set; }

    /// <summary>The companion that the next dialog shows first.</summary>
    public static JueseEnum jueseDialog { get; set; }

    public static JueseUpDialog? Instance { get; private set; }

    private Pet Companion => PetManager.GetPetById(curIndex)!;

    /// <summary>The card of the shown companion, in the row of all.</summary>
    internal SceneObject Card => list.Owner.GetAllInChildren<PetUpItem>().Find(static item => item.selectObj.Active)!.Owner;

    private static JueseDataManager Levels => JueseDataManager.instance!;

    public override void Attached() => Instance = this;

    public override void Start()
    {
        besideTen = levelupBtn.LocalPosition.X;
        foreach (var coin in Levels.GrooveCoinList)
            PlaceCoin(coin, null);
        WQDialog.DialogFinishOpening += DropFirstCoins;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        init((int)jueseDialog);
    }

    public override void OnDestroy()
    {
        WQDialog.DialogFinishOpening -= DropFirstCoins;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
    }

    /// <param name="openPos">From where the dialog is opened, for the statistics.</param>
    public static void Open(JueseEnum companion, int openPos)
    {
        if (Instance != null)
            return;
        (jueseDialog, OpenPos) = (companion, openPos);
        WQUIManager.Instance?.OpenCustomDialog<JueseUpDialog>();
    }

    /// <summary>Shows a companion by its number.</summary>
    public void init(int index)
    {
        curIndex = PetManager.allPetList.ContainsKey(index) ? index : 0;
        jueseDialog = (JueseEnum)curIndex;
        if (QXItemModeMove.Place(modelParent, Companion.modelUI) is { } figure)
        {
            figure.LocalScale = new Vector3(Companion.scale, Companion.scale, 1f);
            figure.Add<HeroUIBehavior>().Setup(Companion.idleAniList.FirstOrDefault(), Companion.touchAni ?? "");
            turntable.m_TargetItem = figure;
        }
        Refresh();
        var row = list.Owner.GetInParents<DraggablePanel>()!;
        row.SpringToMiddle(row.Owner.ToLocal(Card.Position));
        Say(JueseDataManager.MoodOf(jueseDialog) < JueseDataManager.HungryMood ? "Hungry" : "Hello");
        if (Companion.audio is { Length: > 0 } voice)
            WQEngineNotifications.RaiseSound(voice);
    }

    [Callable]
    public void OnLeft() => Turn(-1);

    [Callable]
    public void OnRight() => Turn(1);

    [Callable]
    public void OnCloseButtonClick() => WQUIManager.CloseDialog(Owner);

    /// <summary>Refreshes everything but the figure itself.</summary>
    public void Refresh()
    {
        var (companion, level) = (Companion, Companion.Level);
        var (now, next) = (Levels.GetJuese(jueseDialog), Levels.getJueseData(jueseDialog, level + 1));
        list.Fill<PetUpItem, Pet>(PetManager.allPetList.Values, (row, pet) =>
        {
            row.Setup(pet);
            row.Selected(pet == companion);
        });
        nameLabel.Key = "Dialogs:" + companion.name;
        levelLabel.Text = $"{level}";
        reduceDesc1.Key = "Dialogs:" + now.desc1;

        // Whoever isn't here yet begins at level 1.
        var (helps, best) = (ShareAt(Math.Max(1, level)), ShareAt(MoneyTreeManager.MaxLevel));
        accelerateUp.Text = GameText.Of("role_share", helps / 10);
        accelerateFull.Text = GameText.Of("role_up_to", best / 10);
        share.Value = best > 0 ? (float)helps / best : 0f;

        var mood = JueseDataManager.MoodOf(jueseDialog);
        foodPart.Active = mood is not null && !companion.IsLock;
        chatPart.Active = !foodPart.Active;
        chatLabel.Key = "Dialogs:" + companion.addition;
        likesLabel.Text = GameText.Of("role_likes", nameLabel.Text);
        moodLabel.Text = $"{mood}";
        foreach (var (card, food) in foods.Zip(now.Food))
            card.Setup(jueseDialog, food);

        var isFull = level >= MoneyTreeManager.MaxLevel;
        buyBtn.Active = companion.IsLock;
        levelupBtn.Active = !companion.IsLock && !isFull;
        levelupSpBtn.Active = levelupBtn.Active && AreTenCheaper(companion);
        levelupBtn.LocalPosition = levelupBtn.LocalPosition with { X = levelupSpBtn.Active ? besideTen : 0f };
        levelUpFull.Active = !companion.IsLock && isFull;
        nextLevelLabel.Text = GameText.Of("role_level", level + 1);
        tenLevelsLabel.Text = LevelsAhead(companion, VLoc.T("Dialogs", "Roles_Ten") ?? "");
        PriceTag.Show(levelUpIcon, levelUpCost, next.costID, next.costValue);
        PriceTag.Show(buyIcon, buyCost, companion.costType ?? "", companion.costValue);
    }

    /// <summary>Lets the companion say one of its own sentences.</summary>
    /// <param name="mood">"Hello", "Hungry" or "Happy".</param>
    public void Say(string mood)
    {
        speechLabel.Key = $"Dialogs:Companion_{curIndex}_{mood}";
        speechLabel.Owner.Active = foodPart.Active || mood != "Hello";
    }

    /// <summary>Collects the coins that the finger passes.</summary>
    public override void Update()
    {
        if (Pointer.Touched?.GetInParents<JueseUpDialog>() != this || Pointer.PlaceIn(groovePanel) is not { } finger)
            return;
        foreach (var coin in groovePanel.GetAllInChildren<GrooveCoin>())
            if (Vector2.Distance(new(finger.X, finger.Y), new(coin.data.posX, coin.data.posY)) < Reach)
                coin.Collect();
    }

    private static int ShareAt(int level) => MoneyTreeManager.Instance?.GetMate((int)jueseDialog, level)?.percentMax ?? 0;

    private void Turn(int step)
    {
        var count = PetManager.allPetList.Count;
        init((curIndex + step + count) % count);
        ForcedQuestFlowState.ActionSatisfied();
    }

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow) => Refresh();

    private void DropFirstCoins()
    {
        WQDialog.DialogFinishOpening -= DropFirstCoins;
        if (JueseDataManager.FallCoin())
            DropCoins(Rng.Range(FirstCoins, MostCoins + 1));
    }

    private void DropCoins(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Vector3 place;
            do
            {
                var (x, y) = (Rng.Range(CoinRoom.X, CoinRoom.X + CoinRoom.Width), Rng.Range(CoinRoom.Y, CoinRoom.Y + CoinRoom.Height));
                place = new Vector3(x, y, y * 0.1f - 100f);
            }
            while (lastCoin is { } last && Vector3.Distance(place, last) <= CoinDistance);
            lastCoin = place;
            var coin = new GrooveCoinData { id = $"{Levels.GrooveIndex++}", pos = place };
            Levels.GrooveCoinList.Add(coin);
            PlaceCoin(coin, initFallPosObj.Position);
        }
        WQGameManager.RequestSaveUserBlob();
    }

    private void PlaceCoin(GrooveCoinData coin, Vector3? from)
    {
        var placed = Instantiate(groovePanel.Children[0], groovePanel);
        placed.Active = true;
        placed.Get<GrooveCoin>()!.Setup(this, coin, from);
    }
}
