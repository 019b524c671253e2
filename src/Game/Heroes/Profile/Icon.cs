namespace Shopvane;

/// <summary>A head by which players are shown, and the character that it belongs to.</summary>
public sealed class Icon
{
    private const int PayPoints = 6;

    public int id;

    /// <summary>The key of its name in the text package Dialogs.</summary>
    public string name = "";

    /// <summary>0 for male, 1 for female.</summary>
    public int sex;

    /// <summary>Its place among the cards.</summary>
    public int index;

    /// <summary>The number of the companion who comes along; 0 for none.</summary>
    public int petId;

    public string iconatlas = "", iconname = "";

    /// <summary>The character's templates: as a guest, in the world and in dialogs.</summary>
    public string model = "", modelVisual = "", modelUI = "";

    /// <summary>The suit of a character whose model others use, too; null for one with clothes of its own.</summary>
    public string? suit;

    public string audio = "";

    /// <summary>The clips that it plays while it waits. The first one loops.</summary>
    [Column("modelani")] public string[] modelaniList = [];

    /// <summary>The clip that it plays when it appears.</summary>
    public string showani = "";

    public string particle = "";

    /// <summary>"True" for a character that must be won first.</summary>
    public string autoislock = "";

    /// <summary>Whether it is the prize of an event, as long as it is locked.</summary>
    public bool activity;

    /// <summary>Whether it can be chosen at all.</summary>
    public bool use;

    /// <summary>Whether the model has to be downloaded. Then "modelUI" is its name in the table of bundles.</summary>
    public bool isneeddownload;

    public string showposter = "", payName = "";

    private string? oldModeAni;

    /// <summary>The bundle that contains its model; null if that is there from the start.</summary>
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

    /// <summary>The number of its pay point; 0 costs nothing.</summary>
    public int chargeId => (id - 1) % PayPoints;

    /// <summary>A clip to play while it waits: another one than the last time, if there is any.</summary>
    public string getRandomModelAni()
    {
        var others = Array.FindAll(modelaniList, clip => clip != oldModeAni);
        return oldModeAni = others.Length > 0 ? Rng.Pick(others) : modelaniList.FirstOrDefault() ?? "";
    }
}
