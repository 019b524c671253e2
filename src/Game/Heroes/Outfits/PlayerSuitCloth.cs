using System.Globalization;

namespace PlayerSuitClothHelper;

/// <summary>
/// Dresses a figure. The lists hold what it can wear. Each entry sets parts and colours of the figure's rig, such as "top=tee hat=cap top:red".
/// </summary>
public class PlayerSuitCloth : Component
{
    private const int Pieces = 5;

    public string[] hairList = [];
    public string[] faceList = [];
    public string[] clothList = [];

    /// <summary>What this figure always wears, whatever the suit.</summary>
    public string always = "";

    /// <summary>The suit of somebody who always looks the same.</summary>
    public string suit = "";

    /// <summary>1 for a man, 2 for a woman, 0 for the same sex as the visitor.</summary>
    public int sex;

    public string kelbId { get; private set; } = "";

    public string suitStr { get; private set; } = "";

    public override void Start()
    {
        if (suit.Length > 0)
            SetCloth(0, suit);
    }

    /// <param name="kelbId">The id of the player whose suit it is.</param>
    /// <param name="suitStr">The numbers of hair, face, clothes, hair colour and skin colour, with "|" between them.</param>
    public void SetCloth(ulong kelbId, string suitStr)
    {
        this.kelbId = kelbId.ToString(CultureInfo.InvariantCulture);
        this.suitStr = suitStr;
        if (Get<Figure>() is { } figure && LookIn(suitStr, PlayerSuitClothConfManager.GetConfById) is { } look)
            figure.Look = look;
    }

    /// <summary>How the figure looks in a suit; null if the text isn't one.</summary>
    /// <param name="find">Finds a piece of the wardrobe by its number.</param>
    public FigureLook? LookIn(string suitStr, Func<int, PlyerSuitClothConf?> find)
    {
        var pieces = suitStr.Split('|').Select(piece => int.TryParse(piece, out var id) ? find(id) : null).ToArray();
        if (pieces.Length != Pieces)
            return null;
        var look = new FigureLook(new Dictionary<string, string>(), new Dictionary<string, string>());
        Wear(look, hairList, pieces[0]);
        Wear(look, faceList, pieces[1]);
        Wear(look, clothList, pieces[2]);
        Colour(look, "hair", pieces[3]);
        Colour(look, "skin", pieces[4]);
        Put(look, always);
        return look;
    }

    private static void Wear(FigureLook look, string[] list, PlyerSuitClothConf? row)
    {
        if (row is not null && int.TryParse(row.numInPrefab, out var at) && at >= 0 && at < list.Length)
            Put(look, list[at]);
    }

    /// <summary>Puts on the parts and colours that an entry names. "part=" takes a part off.</summary>
    private static void Put(FigureLook look, string words)
    {
        foreach (var word in words.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            if (word.Split('=') is [var part, var value])
                look[part] = value.Length > 0 ? value : null;
            else if (word.Split(':') is [var channel, var colour])
                look.SetColour(channel, colour);
    }

    private static void Colour(FigureLook look, string channel, PlyerSuitClothConf? row)
    {
        if (row?.ReadColour() is { } colour)
            look.SetColour(channel, colour.ToString());
    }
}
