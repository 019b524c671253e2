namespace PlayerSuitClothHelper;

/// <summary>Everything that people can wear.</summary>
[Order(-50)]
public class PlayerSuitClothConfManager : Component
{
    public static PlayerSuitClothConfManager? instance { get; private set; }

    public TextAsset? playerClothData;

    public readonly List<PlyerSuitClothConf> playerClothList = [];

    public override void Start()
    {
        instance = this;
        if (playerClothData != null)
            playerClothList.AddRange(new XmlTable(playerClothData.Text, playerClothData.AssetPath)
                .Records("PlayerSuitCloths>0>PlayerSuitCloth").Select(static row => row.Row<PlyerSuitClothConf>()));
    }

    public static PlyerSuitClothConf? GetConfById(int id) => instance == null ? null : instance.playerClothList.Find(r => r.id == id);

    /// <summary>What people in the street wear.</summary>
    public static List<PlyerSuitClothConf> GetConfUsbaleByType(PlyerClothConfEnum typeEnum, Gender gender) =>
        instance == null ? [] : instance.playerClothList.FindAll(r => r.usable && r.kind == typeEnum && r.gender == gender);
}
