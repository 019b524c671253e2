using System.Globalization;

namespace Shopvane;

/// <summary>Somebody who can stand in for one of the three main characters. Who costs nothing is there from the start.</summary>
public sealed class Role : IComparable<Role>
{
    private const int MaxLevel = 30;

    public int id;
    public string name = "";

    /// <summary>For whom, as in <see cref="JueseEnum"/>.</summary>
    public int type;

    /// <summary>0 is the main character, 1 the best.</summary>
    public int index;

    /// <summary>Where money is paid for it.</summary>
    public int chargeId;

    public string addition = "", atlas = "", sprite = "", prefab = "";

    /// <summary>"rmb" for money or an item, a colon, and how much.</summary>
    public string cost = "";

    /// <summary>Of the model.</summary>
    public float scale;

    /// <summary>So many films win it.</summary>
    public int videoUnlock;

    public string costType => IsFree ? "" : cost.Split(':')[0];

    public int costValue => IsFree ? 0 : int.TryParse(cost.Split(':')[1], CultureInfo.InvariantCulture, out var amount) ? amount : 0;

    public bool IsFree => !cost.Contains(':');

    public bool IsLock
    {
        get => Pet.IsTrue(Prefs.GetString("jueselock_" + id, bool.TrueString));
        set
        {
            Prefs.SetString("jueselock_" + id, value.ToString());
            Prefs.Save();
        }
    }

    public int Level
    {
        get => Prefs.GetInt(LevelKey);
        set
        {
            Prefs.SetInt(LevelKey, Math.Min(value, MaxLevel));
            Prefs.Save();
        }
    }

    /// <summary>Films seen for it so far.</summary>
    public int videoCompleteAmount
    {
        get => Prefs.GetInt("jueseVideo_" + id);
        set
        {
            Prefs.SetInt("jueseVideo_" + id, value);
            Prefs.Save();
        }
    }

    private string LevelKey => id switch
    {
        0 => "levelToboda",
        4 => "levelTobor",
        8 => "levelKVH",
        _ => "rolelevel_" + id,
    };

    /// <summary>The dearest first.</summary>
    public int CompareTo(Role? other) => other is null ? -1 : (-costValue, id).CompareTo((-other.costValue, other.id));

    /// <summary>What ten levels at once cost.</summary>
    public (string Item, int Amount) GetSuperLevelCostByLevel() => Level switch
    {
        < 10 => ("coin", 2000),
        < 20 => ("key", 800),
        _ => ("key", 1300),
    };
}
