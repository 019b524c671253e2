namespace Shopvane;

/// <summary>All companions that there are. Which of them the player has won is kept in the preferences.</summary>
public class PetManager : Component
{
    /// <summary>For <see cref="PayPetHandler"/>: the player has won a companion, or one leaves the farm.</summary>
    public const int Won = 1, Leaves = -1;

    private const string Recovered = "recover_role_pet";

    private static readonly PerRun<SortedDictionary<int, Pet>> pets = new(static () => []);

    /// <summary>The table of companions.</summary>
    public TextAsset? Asset_Pet;

    public static IReadOnlyDictionary<int, Pet> allPetList => pets.Value;

    public static Action<int, Pet>? PayPetHandler { get; set; }

    public override void Start()
    {
        readXml();
        recoverOldRoleAndPetData();
    }

    public static Pet? GetPetById(int id) => pets.Value.GetValueOrDefault(id);

    public static Pet? GetPetByCategory(string category) => pets.Value.Values.FirstOrDefault(pet => pet.category == category);

    /// <summary>Reads the table. Companions who cost nothing are there from the start.</summary>
    public void readXml()
    {
        if (Asset_Pet == null)
            return;
        foreach (var pet in new XmlTable(Asset_Pet).Rows<Pet>("Pets>0>Pet"))
            pets.Value[pet.id] = pet;
        foreach (var pet in pets.Value.Values)
            if (pet.costValue == 0)
                pet.IsLock = false;
    }

    /// <summary>Takes over, once, what an older version had saved.</summary>
    public static void recoverOldRoleAndPetData()
    {
        if (Prefs.GetInt(Recovered) == 1)
            return;
        foreach (var pet in pets.Value.Values)
        {
            if (pet.costValue != 0)
                pet.IsLock = Pet.IsTrue(Prefs.GetString(pet.lockMemory, bool.TrueString));
            pet.Level = Prefs.GetInt(pet.levelMemory);
        }
        Prefs.SetInt(Recovered, 1);
        Prefs.Save();
    }
}
