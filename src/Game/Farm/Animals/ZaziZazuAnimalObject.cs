namespace Shopvane;

/// <summary>One small animal of the player, or an egg.</summary>
public sealed class ZaziZazuAnimalObject : SavedRecord
{
    private const int LevelsPerRaise = 2;
    private const float Raise = 0.05f;

    public int id;

    /// <summary>The animal's age, which grows with its experience.</summary>
    public int level = 1;

    /// <summary>When the animal was fed last, in Unix seconds.</summary>
    public long startTime = WQTime.CurrentUnix();

    /// <summary>How often the animal was stroked since its last child.</summary>
    public int moodNum;

    public int exp;
    public ZaziZazuAnimalsCategory category = null!;

    /// <summary>The id of the kind, as it was saved. Kept even if the game no longer knows that kind.</summary>
    private int savedCategory;

    public ZaziZazuAnimalObject() { }

    public ZaziZazuAnimalObject(int animalId, int categoryId) =>
        (id, category) = (animalId, ZaziZazuManager.Instance!.GetZaziZazuAnimalsCategoryByID(categoryId)!);

    public bool IsKnown => category is not null;

    /// <summary>How far the animal is from one meal to the next; 1 or more when it is hungry.</summary>
    public float Progress => GetWaitTime() is >= 1 and var wait ? (wait - WQTime.SecondsUntil(startTime + wait)) / wait : 1f;

    /// <summary>The coins that a meal brings. They don't grow with the player, as the price of an animal doesn't either.</summary>
    public int GrowCoin => Grown(category.growCoin, HelperBonus.SmallAnimalCoins);

    public int GrowExp => Grown(category.growExp, HelperBonus.SmallAnimalExperience);

    public int SaleCoin
    {
        get
        {
            var price = category.salePrice.amount;
            return (int)MathF.Round((1f + HelperBonus.SmallAnimalPrice / 1000f) * (price / 4 + (level - 1) * price / 4 * Raise));
        }
    }

    /// <summary>How far the animal is on the way to its next age, from 0 to 1. The oldest have gone all of it.</summary>
    public float expProgress => IsOldest ? 1f : (float)ExpOfAge / ExpToNextAge;

    public string expString => IsOldest ? $"{exp}" : $"{ExpOfAge}/{ExpToNextAge}";

    public bool isLittleAnimal => level < 2;

    /// <summary>The price in gems for feeding the animal at once.</summary>
    public int fastGrowCost => level / 5 * 2 + 2;

    private bool IsOldest => ExpAt(level + 1) < 0;

    private int ExpOfAge => exp - ExpAt(level);

    private int ExpToNextAge => ExpAt(level + 1) - ExpAt(level);

    /// <summary>Seconds from one meal to the next.</summary>
    public int GetWaitTime() => (int)MathF.Round(category.growTime * (1f - HelperBonus.FasterSmallAnimals / 1000f));

    /// <summary>Whether the animal is in the best of moods, and so may find a mate.</summary>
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
        // If the clock was set back, the last meal would lie in the future, and the next one too far away.
        startTime = Math.Min(WQTime.CurrentUnix(), fields.Value("startTime", startTime));
        savedCategory = fields.Value("category", IsKnown ? category.id : savedCategory);
        moodNum = fields.Value("moodNum", moodNum);
        exp = fields.Value("exp", exp);
        if (fields.IsReading)
            category = ZaziZazuManager.Instance!.GetZaziZazuAnimalsCategoryByID(savedCategory)!;
    }

    /// <summary>What a meal brings at the animal's age. A companion's part is rounded up, as a few percent of a small amount would be lost.</summary>
    private int Grown(int amount, int bonus)
    {
        var own = amount * (1f + level / LevelsPerRaise * Raise);
        return (int)(MathF.Round(own) + MathF.Ceiling(own * bonus / 1000f));
    }

    private static int ExpAt(int level) => ZaziZazuManager.Instance!.GetZaziZazuAnimalsExpByLevel(level);
}
