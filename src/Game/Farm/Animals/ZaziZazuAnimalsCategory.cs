namespace Shopvane;

/// <summary>A kind of small animal, or the egg. Three kinds of a family follow one another; ids of young ones are multiples of 3.</summary>
public sealed class ZaziZazuAnimalsCategory
{
    /// <summary>The egg that is laid on the farm, and the kind of the first two animals.</summary>
    public const int Egg = 1000, Starter = 0;

    private const int FamilySize = 3;

    public int id;

    /// <summary>The family. Only animals of one family have young.</summary>
    public int category;

    /// <summary>The same in every language: saved chats name it.</summary>
    public string name = "";

    /// <summary>Seconds between two meals.</summary>
    public int growTime;

    /// <summary>What a meal brings.</summary>
    public int growCoin, growExp;

    /// <summary>0 for what is not on sale.</summary>
    public Currency.Item buyPrice = new();

    public Currency.Item salePrice = new();
    public int shopOrder;
    public int isHot;

    /// <summary>So many strokes put it into the best of moods.</summary>
    public int moodNeed;

    /// <summary>The art kit.</summary>
    public string atlas = "";

    /// <summary>Pictures: walking towards the player and away, and standing so.</summary>
    public string[] forward = [], back = [], forwardidle = [], backidle = [];

    public float scale = 1f, shadowScale = 1f;

    /// <summary>What it says.</summary>
    public string[] sound = [];

    public bool IsEgg => name.Contains('蛋');

    /// <summary>How far it has come in its family: 0, 1 or 2.</summary>
    public int Step => StepOf(id);

    /// <summary>What the player reads.</summary>
    public string Title => VLoc.T("Dialogs", "SmallAnimal_" + id) ?? name;

    public static int StepOf(int id) => id % FamilySize;

    /// <summary>The kind of the same family that has come so far.</summary>
    public static int Relative(int id, int step) => id - StepOf(id) + step;

    /// <summary>Shows it from the front, as large as fits.</summary>
    public void ShowOn(Sprite? sprite)
    {
        if (sprite == null)
            return;
        (sprite.AtlasName, sprite.SpriteName) = (atlas, forward[0]);
        sprite.Fit();
    }

    public void Speak()
    {
        if (Rng.Pick(sound) is { Length: > 0 } clip)
            ZaziZazu.PlaySound(clip);
    }
}
