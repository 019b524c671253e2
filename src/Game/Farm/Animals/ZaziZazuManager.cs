namespace Shopvane;

/// <summary>The little farm: which small animals the player has, what there is to know about their kinds, and what comes with time.</summary>
public sealed partial class ZaziZazuManager : SavedComponent
{
    private const int SecondsPerHeartOrEgg = 600;

    private const int NearMiddle = 120;

    /// <summary>What a heart for strokes and a place for one more animal cost, in gems.</summary>
    public const int MoodPrice = 10, addAnimalsNumLimitePrice = 20;

    /// <summary>The tables of the kinds, of their young, and of their ages.</summary>
    public TextAsset categories, children, ages;

    private List<ZaziZazuMoods> zaziZazuAnimalsMoods = [];
    private List<ZaziZazuExps> zaziZazuAnimalsExps = [];

    /// <summary>The id that was given last; 0 until the little farm was opened for the first time.</summary>
    public int zaziZazuAnimalsNum { get; private set; }

    /// <summary>How many hearts the player has for strokes. Bought ones may exceed the limit for those that come with time.</summary>
    public int zaziZazuMoodNum { get; internal set; } = 10;

    public int moodMaxNum { get; private set; } = 10;

    /// <summary>How many animals may live here. Eggs don't count.</summary>
    public int animalsMaxNum { get; internal set; } = 5;

    public long startTime { get; private set; } = WQTime.CurrentUnix();

    public long eggStartTime { get; internal set; } = WQTime.CurrentUnix();

    /// <summary>The player's animals by id, the oldest first.</summary>
    public OrderedDictionary<int, ZaziZazuAnimalObject> zaziZazuAnimals { get; } = [];

    /// <summary>The animals of the friend who was visited last.</summary>
    public OrderedDictionary<int, ZaziZazuAnimalObject> zaziZazuVistAnimals { get; } = [];

    public List<ZaziZazuAnimalsCategory> zaziZazuAnimalsCategorys { get; private set; } = [];

    public static ZaziZazuManager? Instance { get; private set; }

    /// <summary>How far the wait for the next heart is, from 0 to 1.</summary>
    public float Progress => ProgressOf(startTime);

    public float EggProgress => ProgressOf(eggStartTime);

    public string ProgressStr => LocaleFormatter.formatDuration(GetSecondsLeft(), reqHours: true);

    public int ZaziZazuMoodNum
    {
        get => zaziZazuMoodNum;
        set
        {
            // The wait for the next heart begins when the first is missing.
            if (zaziZazuMoodNum == moodMaxNum)
                startTime = WQTime.CurrentUnix();
            if (value <= zaziZazuMoodNum)
                zaziZazuMoodNum = value;
            else if (zaziZazuMoodNum < moodMaxNum)
                zaziZazuMoodNum = Math.Min(value, moodMaxNum);
        }
    }

    /// <summary>How many animals wait for a meal.</summary>
    public int Hungry => zaziZazuAnimals.Values.Count(static animal => animal is { category.IsEgg: false, Progress: >= 1f });

    public bool IsFull => GetAnimalsNum() >= animalsMaxNum;

    /// <summary>Opens the little farm from wherever the player is. During its lessons the player goes to the farm first, where they go on.</summary>
    public static void Enter()
    {
        if (ZaziZazuGuideManager.GetUnConmletedQuest() is null)
            OpenZaziZazuDialog();
        else
            OnTheFarm.Go(OpenZaziZazuDialog);
    }

    public static void OpenZaziZazuDialog()
    {
        if (ZaziZazu.Instance != null)
            return;
        WQUIManager.Instance?.OpenCustomDialog<ZaziZazu>()?.Setup(isVisitMode: false);
        // From now on the player doesn't need to be shown the way here.
        if (WQQuestManager.Instance?.GetQuest(FTUEManager.WayToTinyFarm) is { runtimeState: not ProtoQuestState.Complete } quest)
            ZaziZazuGuideManager.CompleteQuest(quest);
    }

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        zaziZazuAnimalsCategorys = Read<ZaziZazuAnimalsCategory>(categories, "ZaziZazuAnimalCategorys>0>ZaziZazuAnimalCategory");
        zaziZazuAnimalsMoods = Read<ZaziZazuMoods>(children, "ZaziZazuAnimalMoods>0>ZaziZazuAnimalMood");
        zaziZazuAnimalsExps = Read<ZaziZazuExps>(ages, "ZaziZazuAnimalExps>0>ZaziZazuAnimalExp");

        static List<T> Read<T>(TextAsset table, string path) where T : class, new() =>
            [.. new XmlTable(table).Rows<T>(path)];
    }

    public override void Update()
    {
        BringHearts();
        if (EggProgress < 1f || zaziZazuAnimalsNum == 0)
            return;
        if (!HaveEgg() && !Lessons.IsFTUEActive())
            AddAnimal(ZaziZazuAnimalsCategory.Egg);
        eggStartTime = WQTime.CurrentUnix();
    }

    public int GetSecondsLeft() => Math.Max(0, (int)WQTime.SecondsUntil(startTime + SecondsPerHeartOrEgg));

    /// <summary>Adds an animal that came by itself or was paid for. It walks about at once if the player is there, else from the next visit on.</summary>
    public void AddAnimal(int categoryId)
    {
        if (ZaziZazu.Instance is { isVisitMode: false } farm)
            BouncyArrow.AttachArrow(farm.BuyAnimals(categoryId, farm.FreePlace(NearMiddle)).Owner, ArrowDirection.Down, 0.1f, 0f);
        else
            NewAnimalsObj(categoryId);
        WQGameManager.RequestSaveUserBlob();
    }

    public ZaziZazuAnimalObject NewAnimalsObj(int categoryId)
    {
        var animal = new ZaziZazuAnimalObject(++zaziZazuAnimalsNum, categoryId);
        zaziZazuAnimals.Add(animal.id, animal);
        return animal;
    }

    /// <summary>Removes an animal that was sold, or an egg that was opened.</summary>
    public bool SaleAnimals(ZaziZazuAnimals animal)
    {
        if (!zaziZazuAnimals.Remove(animal.zaziZazuAnimalObject.id))
            return false;
        Destroy(animal.Owner);
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    public ZaziZazuAnimalsCategory? GetZaziZazuAnimalsCategoryByID(int id) => zaziZazuAnimalsCategorys.Find(kind => kind.id == id);

    public ZaziZazuAnimalsCategory? GetCategoryByName(string name) => zaziZazuAnimalsCategorys.Find(kind => kind.name == name);

    /// <summary>The experience that an age needs; -1 for an age that no animal reaches.</summary>
    public int GetZaziZazuAnimalsExpByLevel(int level) => zaziZazuAnimalsExps.Find(age => age.level == level)?.exp ?? -1;

    public int GetZaziZazuAnimalsLevelByExp(int exp) => zaziZazuAnimalsExps.FindLast(age => age.exp <= exp)?.level ?? 0;

    public static bool IsSameZaziZazuAnimalsCategory(ZaziZazuAnimalsCategory a, ZaziZazuAnimalsCategory b) => a.category == b.category;

    /// <summary>How many animals the player has, without eggs.</summary>
    public int GetAnimalsNum() => zaziZazuAnimals.Values.Count(static animal => !animal.category.IsEgg);

    public bool HaveEgg() => zaziZazuAnimals.Values.Any(static animal => animal.category.IsEgg);

    /// <summary>Chooses what hatches from an egg: the youngest kind of any family.</summary>
    public ZaziZazuAnimalsCategory GetOpenEggAnimal() => Rng.Pick(zaziZazuAnimalsCategorys.FindAll(static kind => kind is { IsEgg: false, Step: 0 }));

    /// <summary>Finds a mate in the animal's family: the one that has come furthest in it.</summary>
    public ZaziZazuAnimalObject? GetCanMateAnimalByCategory(ZaziZazuAnimalObject animal) =>
        zaziZazuAnimals.Values.OrderByDescending(static other => other.category.id)
            .FirstOrDefault(other => other != animal && IsSameZaziZazuAnimalsCategory(other.category, animal.category));

    public ZaziZazuAnimalsCategory? GetBuyableAnimalByCategory(ZaziZazuAnimalsCategory category) =>
        zaziZazuAnimalsCategorys.Find(kind => IsSameZaziZazuAnimalsCategory(kind, category) && kind.buyPrice.amount != 0);

    public List<ZaziZazuAnimalsCategory> GetBuyableAnimalsList() =>
        [.. zaziZazuAnimalsCategorys.Where(static kind => kind.buyPrice.amount != 0).OrderBy(static kind => kind.shopOrder)];

    /// <summary>Rolls which kind two animals have as a child, in the family of the first; -1 for a pair that has no young.</summary>
    public int GetZaziZazuAnimalsChildId(int id1, int id2)
    {
        var (one, other) = (ZaziZazuAnimalsCategory.StepOf(id1), ZaziZazuAnimalsCategory.StepOf(id2));
        if (zaziZazuAnimalsMoods.Find(pair => (pair.id1, pair.id2) == (one, other) || (pair.id1, pair.id2) == (other, one)) is not { } young)
        {
            QxLog.Info("farm", $"No young for the small animals {id1} and {id2}");
            return -1;
        }
        var roll = Rng.Range(0, 100);
        var step = roll < young.odds1 ? young.child1 : roll < young.odds1 + young.odds2 ? young.child2 : young.child3;
        return ZaziZazuAnimalsCategory.Relative(id1, step);
    }

    /// <summary>What a child costs, in coins.</summary>
    public static int GetMoodPriceByCategory(ZaziZazuAnimalsCategory category1, ZaziZazuAnimalsCategory category2) =>
        (int)MathF.Round((category1.salePrice.amount / 5f + category2.salePrice.amount / 5f) * 0.5f);

    /// <summary>Brings a heart for each wait that is over. There are many after the game was closed, or the computer slept.</summary>
    private void BringHearts()
    {
        var now = WQTime.CurrentUnix();
        var elapsed = Math.Max(0, now - startTime);
        startTime = now - elapsed % SecondsPerHeartOrEgg;
        if (zaziZazuMoodNum < moodMaxNum)
            zaziZazuMoodNum = (int)Math.Min(moodMaxNum, zaziZazuMoodNum + elapsed / SecondsPerHeartOrEgg);
    }

    private static float ProgressOf(long start) => (SecondsPerHeartOrEgg - WQTime.SecondsUntil(start + SecondsPerHeartOrEgg)) / SecondsPerHeartOrEgg;
}
