namespace Shopvane;

/// <summary>A family's crest. It follows from the name until the player chooses another one.</summary>
public class FamilyCrest : Component
{
    public const int Shields = 6;

    private const int FirstRound = 4;
    private const string Chosen = "Family_Crest_";

    /// <summary>How far above the shield's middle the emblem stands: shields that end in a point have most room there.</summary>
    private const float Above = 8f / 128f, AboveInRound = 3f / 128f;

    private static readonly string[] Emblems = ["wheat", "tulip", "apple", "sun", "heart", "clover", "key", "anchor", "horseshoe", "cart-wheel"];

    public Sprite shield, emblem;

    public static int EmblemCount => Emblems.Length;

    public static (int Shield, int Emblem) Of(string family)
    {
        var number = Prefs.GetInt(Chosen + family, -1);
        if (number >= 0)
            return (number / Emblems.Length % Shields, number % Emblems.Length);
        var sum = family.Sum(static letter => letter);
        return (sum % Shields, sum % Emblems.Length);
    }

    public static void Choose(string family, int shield, int emblem) => Prefs.SetInt(Chosen + family, shield * Emblems.Length + emblem);

    public static string ShieldPicture(int number) => $"crest-shield-{1 + number}";

    public static string EmblemPicture(int number) => "crest-emblem-" + Emblems[number];

    public void Show(string family)
    {
        var (ofShields, ofEmblems) = Of(family);
        Show(ofShields, ofEmblems);
    }

    public void Show(int ofShields, int ofEmblems)
    {
        shield.SetSprite(ShieldPicture(ofShields), keepOldScale: true);
        emblem.SetSprite(EmblemPicture(ofEmblems), keepOldScale: true);
        emblem.Owner.LocalPosition = emblem.Owner.LocalPosition with { Y = shield.Owner.LocalScale.Y * (ofShields < FirstRound ? Above : AboveInRound) };
    }
}
