namespace Shopvane;

/// <summary>The sign of a family: always the same one for a name.</summary>
public class FamilyCrest : Component
{
    private const int Shields = 6;

    private static readonly string[] Emblems = ["wheat", "tulip", "apple", "sun", "heart", "clover", "key", "anchor", "horseshoe", "cart-wheel"];

    public Sprite shield, emblem;

    public void Show(string family)
    {
        var sum = family.Sum(static letter => letter);
        shield.SetSprite($"crest-shield-{1 + sum % Shields}", keepOldScale: true);
        emblem.SetSprite("crest-emblem-" + Emblems[sum % Emblems.Length], keepOldScale: true);
    }
}
