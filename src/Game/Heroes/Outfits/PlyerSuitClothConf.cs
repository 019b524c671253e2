using System.Globalization;

namespace PlayerSuitClothHelper;

/// <summary>One piece of the wardrobe.</summary>
public class PlyerSuitClothConf
{
    public int id;
    public int index;
    /// <summary>The key of its name in the text package Dialogs.</summary>
    public string? desc;
    public Gender gender = Gender.Female;
    public PlyerClothConfEnum kind = PlyerClothConfEnum.Hair;

    /// <summary>Its place in the figure's own list of such pieces.</summary>
    public string? numInPrefab = "0";

    /// <summary>For a colour: how grey it is, hue, saturation and value, each from 0 to 1, with "|" between them.</summary>
    public string? shaderParam;

    public string? iconName;
    public int hairIdOfdecoration;

    /// <summary>Whether people in the street wear it, too.</summary>
    public bool usable;

    /// <summary>The item that must be won before the player can wear it; null for what everybody can wear.</summary>
    public string? prize;

    /// <summary>The piece as a colour; null if it isn't one.</summary>
    public Color? ReadColour()
    {
        var values = (shaderParam ?? "").Split('|');
        var p = new float[4];
        if (values.Length != p.Length)
            return null;
        for (var i = 0; i < p.Length; i++)
            if (!float.TryParse(values[i], CultureInfo.InvariantCulture, out p[i]))
                return null;
        return Color.FromHsv(p[1], p[2] * (1f - p[0]), p[3]);
    }
}
