using System.Globalization;

namespace Shopvane;

/// <summary>Somebody who can stand in for one of the three main characters. A role that costs nothing is there from the start.</summary>
public sealed class Role : IComparable<Role>
{
    private const int MaxLevel = 30;

    public int id;
    public string name = "";

    /// <summary>The main character that it stands in for, as in <see cref="JueseEnum"/>.</summary>
    public int type;

    /// <summary>0 for the main character itself, 1 for the best role.</summary>
    public int index;

    /// <summary>The pay point where it is sold for money.</summary>
    public int chargeId;

    public string addition = "", atlas = "", sprite = "", prefab = "";

    /// <summary>The price: "rmb" for money or an item, a colon, and the amount. Without a colon it is free.</summary>
    public string cost = "";

    /// <summary>The scale of the model.</summary>
    public float scale;

    /// <summary>How many films the player must watch to win it.</summary>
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

    /// <summary>How many films the player has watched for it.</summary>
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

    /// <summary>Sorts the dearest first.</summary>
    public int CompareTo(Role? other) => other is null ? -1 : (-costValue, id).CompareTo((-other.costValue, other.id));

    /// <summary>The price of ten levels at once.</summary>
    public (string Item, int Amount) GetSuperLevelCostByLevel() => Level switch
    {
        < 10 => ("coin", 2000),
        < 20 => ("key", 800),
        _ => ("key", 1300),
    };
}
