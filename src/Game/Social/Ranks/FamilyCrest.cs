namespace Shopvane;

/// <summary>The sign of a family: always the same one for a name.</summary>
public class FamilyCrest : Component
{
    private const int Shields = 6, FirstRound = 5;

    /// <summary>How far above the shield's middle the emblem stands: shields that end in a point have most room there.</summary>
    private const float Above = 8f / 128f, AboveInRound = 3f / 128f;

    private static readonly string[] Emblems = ["wheat", "tulip", "apple", "sun", "heart", "clover", "key", "anchor", "horseshoe", "cart-wheel"];

    public Sprite shield, emblem;

    public void Show(string family)
    {
        var sum = family.Sum(static letter => letter);
        var number = 1 + sum % Shields;
        shield.SetSprite($"crest-shield-{number}", keepOldScale: true);
        emblem.SetSprite("crest-emblem-" + Emblems[sum % Emblems.Length], keepOldScale: true);
        emblem.Owner.LocalPosition = emblem.Owner.LocalPosition with { Y = shield.Owner.LocalScale.Y * (number < FirstRound ? Above : AboveInRound) };
    }
}
