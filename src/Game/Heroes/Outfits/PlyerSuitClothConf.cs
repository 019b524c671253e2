namespace PlayerSuitClothHelper;

/// <summary>One piece of the wardrobe.</summary>
public class PlyerSuitClothConf
{
    public int id;
    public int index;
    public string? desc = "头发";
    public Gender gender = Gender.Female;
    public PlyerClothConfEnum kind = PlyerClothConfEnum.Hair;

    /// <summary>Its place in the figure's own list of such pieces.</summary>
    public string? numInPrefab = "0";

    /// <summary>Of a colour: how grey it is, hue, saturation and value, each from 0 to 1, with "|" between them.</summary>
    public string? shaderParam;

    public string? iconName;
    public int hairIdOfdecoration;

    /// <summary>People in the street wear it too.</summary>
    public bool usable;
}
