namespace Shopvane;

/// <summary>A companion: somebody whom the player wins, who learns, and who strolls about the farm. The helpers' levels stand here as well.</summary>
public sealed class Pet
{
    private const int LevelsAtOnce = 10;

    /// <summary>The same number as in <see cref="JueseEnum"/>.</summary>
    public int id;

    public string? name;

    /// <summary>For real money.</summary>
    public int payId, payCost;

    /// <summary>Where the build store shows it.</summary>
    public string? category;

    /// <summary>"rmb" for real money, else an item; 0 of it is free.</summary>
    public string? costType;

    public int costValue;

    /// <summary>The price in gems.</summary>
    public int costKey;

    public string? atlas, sprite;

    /// <summary>The one who strolls about the farm, and the one in dialogs.</summary>
    public string? modelVisual, modelUI;

    public string? audio;

    /// <summary>Tells what it adds.</summary>
    public string? addition;

    [Column("idleani")] public string[] idleAniList = [];
    [Column("touchani")] public string? touchAni;
    [Column("walkani")] public string? walkAni;

    public int cost;

    /// <summary>Of the model in dialogs.</summary>
    public float scale = 1f;

    /// <summary>So many films win it.</summary>
    public int videoUnlock;

    /// <summary>1 where its sale is restricted.</summary>
    public int payLimit;

    /// <summary>Where older versions kept whether it is locked, and its level.</summary>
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

    public int Level
    {
        get => Prefs.GetInt(LevelKey);
        set
        {
            var level = Math.Min(value, MoneyTreeManager.MaxLevel);
            Prefs.SetInt(LevelKey, level);
            Prefs.SetInt(levelMemory, level);
            Prefs.Save();
        }
    }

    /// <summary>Films seen for it so far.</summary>
    public int videoCompleteAmount
    {
        get => Prefs.GetInt("roleVideo_" + id);
        set
        {
            Prefs.SetInt("roleVideo_" + id, value);
            Prefs.Save();
        }
    }

    /// <summary>Animals stand where people idle.</summary>
    public bool IsAnimal => idleAniList is ["stand", ..];

    private string LockKey => "Petlock_" + id;

    /// <summary>Every field asks for it in every frame.</summary>
    private string LevelKey => field ??= "Petlevel_" + id;

    /// <summary>Anything that is no clear "false" means that it is locked.</summary>
    internal static bool IsTrue(string text) => !bool.TryParse(text, out var value) || value;

    /// <summary>What ten levels at once cost.</summary>
    public LevelSuper GetSuperLevelCostByLevel() => Level switch
    {
        < LevelsAtOnce => new LevelSuper("coin", 2000, "金币"),
        < 2 * LevelsAtOnce => new LevelSuper("key", 800, "现金"),
        _ => new LevelSuper("key", 1300, "现金"),
    };
}
