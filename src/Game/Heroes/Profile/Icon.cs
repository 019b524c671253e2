namespace Shopvane;

/// <summary>A head by which players are shown, and the character whose it is.</summary>
public sealed class Icon
{
    private const int PayPoints = 6;

    public int id;

    /// <summary>A text of the package Dialogs.</summary>
    public string name = "";

    /// <summary>0 male.</summary>
    public int sex;

    /// <summary>Its place among the cards.</summary>
    public int index;

    /// <summary>The companion who comes along; 0 for none.</summary>
    public int petId;

    public string iconatlas = "", iconname = "";

    /// <summary>The character as a guest, in the world and in dialogs.</summary>
    public string model = "", modelVisual = "", modelUI = "";

    /// <summary>What somebody wears who shares the character with others; null for its own clothes.</summary>
    public string? suit;

    public string audio = "";

    /// <summary>What it does while it waits; the first goes on and on.</summary>
    [Column("modelani")] public string[] modelaniList = [];

    /// <summary>What it does when it appears.</summary>
    public string showani = "";

    public string particle = "";

    /// <summary>"True" for who must be won first.</summary>
    public string autoislock = "";

    /// <summary>An event's prize while it is locked.</summary>
    public bool activity;

    /// <summary>It can be chosen at all.</summary>
    public bool use;

    /// <summary>The model comes over the net, and "modelUI" is its name in the table of bundles.</summary>
    public bool isneeddownload;

    public string showposter = "", payName = "";

    private string? oldModeAni;

    /// <summary>What its model comes in; null for one that is here from the start.</summary>
    public Bundle? Bundle => isneeddownload ? BundleDataManager.getBundleById(modelUI) : null;

    public bool IsLock
    {
        get => bool.TryParse(Prefs.GetString("rolelock_" + id, autoislock), out var isLocked) && isLocked;
        set
        {
            Prefs.SetString("rolelock_" + id, value.ToString());
            if (!value && pet is { IsLock: true } friend)
                friend.IsLock = false;
            Prefs.Save();
        }
    }

    public Pet? pet => petId > 0 ? PetManager.GetPetById(petId) : null;

    /// <summary>Where it is paid for; 0 costs nothing.</summary>
    public int chargeId => (id - 1) % PayPoints;

    /// <summary>Something else than the last time, if there is anything else.</summary>
    public string getRandomModelAni()
    {
        var others = Array.FindAll(modelaniList, clip => clip != oldModeAni);
        return oldModeAni = others.Length > 0 ? Rng.Pick(others) : modelaniList.FirstOrDefault() ?? "";
    }
}
