namespace Shopvane;

/// <summary>A companion: somebody whom the player wins, who learns, and who strolls about the farm. The helpers' levels are kept here as well.</summary>
public sealed class Pet
{
    private const int LevelsAtOnce = 10;

    /// <summary>The same number as in <see cref="JueseEnum"/>.</summary>
    public int id;

    public string? name;

    /// <summary>The pay point and the price, for a companion that costs real money.</summary>
    public int payId, payCost;

    /// <summary>The category of the build store that shows the companion.</summary>
    public string? category;

    /// <summary>What the companion costs: "rmb" for real money, else an item. With a <see cref="costValue"/> of 0 it is free.</summary>
    public string? costType;

    public int costValue;

    /// <summary>The price in gems.</summary>
    public int costKey;

    public string? atlas, sprite;

    /// <summary>The figure that strolls about the farm, and the one in dialogs.</summary>
    public string? modelVisual, modelUI;

    public string? audio;

    /// <summary>The text that tells what the companion adds.</summary>
    public string? addition;

    [Column("idleani")] public string[] idleAniList = [];
    [Column("touchani")] public string? touchAni;
    [Column("walkani")] public string? walkAni;

    public int cost;

    /// <summary>The size of the figure in dialogs.</summary>
    public float scale = 1f;

    /// <summary>How many films the player has to watch to win the companion.</summary>
    public int videoUnlock;

    /// <summary>1 if the companion's sale is restricted.</summary>
    public int payLimit;

    /// <summary>The names under which older versions kept whether the companion is locked, and its level.</summary>
    public string lockMemory = "", levelMemory = "";

    public bool IsLock
    {
        get => IsTrue(Prefs.GetString(LockKey, bool.TrueString));
        set
        {
            Prefs.SetString(LockKey, value.ToString());
            Prefs.SetString(lockMemory, value.ToString());
            Prefs.Save();
            if (!value)
                PetManager.PayPetHandler?.Invoke(PetManager.Won, this);
        }
    }

    /// <summary>The level that the companion has reached. Those who have come to the farm are at least at the first one, so that they help at once.</summary>
    public int Level
    {
        get => Math.Max(Prefs.GetInt(LevelKey), IsLock ? 0 : 1);
        set
        {
            var level = Math.Min(value, MoneyTreeManager.MaxLevel);
            Prefs.SetInt(LevelKey, level);
            Prefs.SetInt(levelMemory, level);
            Prefs.Save();
        }
    }

    /// <summary>How many films the player has watched for the companion so far.</summary>
    public int videoCompleteAmount
    {
        get => Prefs.GetInt("roleVideo_" + id);
        set
        {
            Prefs.SetInt("roleVideo_" + id, value);
            Prefs.Save();
        }
    }

    /// <summary>Whether the companion is an animal. The first idle clip of all animals is called "stand".</summary>
    public bool IsAnimal => idleAniList is ["stand", ..];

    // Both keys are put together only once, as every field asks for the level in every frame.
    private string LockKey => field ??= "Petlock_" + id;

    private string LevelKey => field ??= "Petlevel_" + id;

    /// <summary>Whether a companion is locked. Anything but a clear "false" means that it is.</summary>
    internal static bool IsTrue(string text) => !bool.TryParse(text, out var value) || value;

    /// <summary>What ten levels at once cost.</summary>
    public LevelSuper GetSuperLevelCostByLevel() => Level switch
    {
        < LevelsAtOnce => new LevelSuper("coin", 2000, "金币"),
        < 2 * LevelsAtOnce => new LevelSuper("key", 800, "现金"),
        _ => new LevelSuper("key", 1300, "现金"),
    };
}
