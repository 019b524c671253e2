namespace Shopvane;

/// <summary>One small animal of the player's, or an egg.</summary>
public sealed class ZaziZazuAnimalObject : SavedRecord
{
    private const int LevelsPerRaise = 2;
    private const float Raise = 0.05f;

    public int id;

    /// <summary>Its age.</summary>
    public int level = 1;

    /// <summary>When it was fed last, in Unix seconds.</summary>
    public long startTime = WQTime.CurrentUnix();

    /// <summary>Strokes since its last child.</summary>
    public int moodNum;

    public int exp;
    public ZaziZazuAnimalsCategory category = null!;

    /// <summary>As it was saved; the game may know no such kind any more.</summary>
    private int savedCategory;

    public ZaziZazuAnimalObject() { }

    public ZaziZazuAnimalObject(int animalId, int categoryId) =>
        (id, category) = (animalId, ZaziZazuManager.Instance!.GetZaziZazuAnimalsCategoryByID(categoryId)!);

    public bool IsKnown => category is not null;

    /// <summary>From one meal to the next; 1 or more when it is hungry.</summary>
    public float Progress => GetWaitTime() is >= 1 and var wait ? (wait - WQTime.SecondsUntil(startTime + wait)) / wait : 1f;

    public int GrowCoin => Grown(category.growCoin, HelperBonus.SmallAnimalCoins);

    /// <summary>What it pays for a meal: more to who earns more.</summary>
    public int MealCoins => DailyCoins.PayWell(InventoryHelper.SoftCurrency, GrowCoin);

    public int GrowExp => Grown(category.growExp, HelperBonus.SmallAnimalExperience);

    public int SaleCoin
    {
        get
        {
            var price = category.salePrice.amount;
            return (int)MathF.Round((1f + HelperBonus.SmallAnimalPrice / 1000f) * (price / 4 + (level - 1) * price / 4 * Raise));
        }
    }

    /// <summary>The way to its next birthday. Who has had the last one has gone all of it.</summary>
    public float expProgress => IsOldest ? 1f : (float)ExpOfAge / ExpToNextAge;

    public string expString => IsOldest ? $"{exp}" : $"{ExpOfAge}/{ExpToNextAge}";

    public bool isLittleAnimal => level < 2;

    /// <summary>In gems.</summary>
    public int fastGrowCost => level / 5 * 2 + 2;

    private bool IsOldest => ExpAt(level + 1) < 0;

    private int ExpOfAge => exp - ExpAt(level);

    private int ExpToNextAge => ExpAt(level + 1) - ExpAt(level);

    /// <summary>Seconds from one meal to the next.</summary>
    public int GetWaitTime() => (int)MathF.Round(category.growTime * (1f - HelperBonus.FasterSmallAnimals / 1000f));

    /// <summary>In the best of moods it may find a mate.</summary>
    public bool isMoodFull() => moodNum >= category.moodNeed;

    public void AddExp(int n)
    {
        exp += n;
        level = ZaziZazuManager.Instance!.GetZaziZazuAnimalsLevelByExp(exp);
    }

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        level = fields.Value("level", level);
        // A clock that was set back lets nobody starve.
        startTime = Math.Min(WQTime.CurrentUnix(), fields.Value("startTime", startTime));
        savedCategory = fields.Value("category", IsKnown ? category.id : savedCategory);
        moodNum = fields.Value("moodNum", moodNum);
        exp = fields.Value("exp", exp);
        if (fields.IsReading)
            category = ZaziZazuManager.Instance!.GetZaziZazuAnimalsCategoryByID(savedCategory)!;
    }

    private int Grown(int amount, int bonus) => (int)MathF.Round((1f + bonus / 1000f) * amount * (1f + level / LevelsPerRaise * Raise));

    private static int ExpAt(int level) => ZaziZazuManager.Instance!.GetZaziZazuAnimalsExpByLevel(level);
}
