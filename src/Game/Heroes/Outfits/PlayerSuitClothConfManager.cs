namespace PlayerSuitClothHelper;

/// <summary>Everything that people can wear, and what the player wears.</summary>
[Order(-50)]
public class PlayerSuitClothConfManager : Component
{
    private const string FirstFemaleSuit = "3001|5001|7001|9003|11002", FirstMaleSuit = "2001|4001|6001|8003|10002";

    private static readonly PerRun<Dictionary<Gender, string>> suits = new(static () => []);

    public TextAsset? playerClothData;

    public readonly List<PlyerSuitClothConf> playerClothList = [];

    public static PlayerSuitClothConfManager? instance { get; private set; }

    /// <summary>Whether a suit for a man or for a woman is being chosen.</summary>
    public static Gender CurGender { get; set; }

    /// <summary>The suit that was chosen for <see cref="CurGender"/>, or the first one until then.</summary>
    public static string CurrentSuit => suits.Value.GetValueOrDefault(CurGender) is { Length: > 0 } suit ? suit : FirstSuit(CurGender);

    public override void Start()
    {
        instance = this;
        if (playerClothData != null)
            playerClothList.AddRange(new XmlTable(playerClothData).Records<PlyerSuitClothConf>("PlayerSuitCloths>0>PlayerSuitCloth"));
    }

    /// <summary>The suit of somebody who hasn't chosen one yet.</summary>
    public static string FirstSuit(Gender gender) => gender == Gender.Female ? FirstFemaleSuit : FirstMaleSuit;

    public static PlyerSuitClothConf? GetConfById(int id) => instance == null ? null : instance.playerClothList.Find(r => r.id == id);

    /// <summary>The pieces of a kind that the player may choose from.</summary>
    public static List<PlyerSuitClothConf> GetConfByType(PlyerClothConfEnum typeEnum, Gender gender) => instance == null ? []
        : instance.playerClothList.FindAll(r => r.kind == typeEnum && r.gender == gender && (r.prize is null || InventoryHelper.CountOf(r.prize) > 0));

    /// <summary>The pieces of a kind that people in the street wear.</summary>
    public static List<PlyerSuitClothConf> GetConfUsbaleByType(PlyerClothConfEnum typeEnum, Gender gender) =>
        GetConfByType(typeEnum, gender).FindAll(static r => r.usable);

    /// <summary>Remembers the suit that was chosen for <see cref="CurGender"/>.</summary>
    public static void OnSuitClothChange(string suit) => suits.Value[CurGender] = suit;
}
