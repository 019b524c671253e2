namespace Shopvane;

/// <summary>A kind of small animal, or the egg. Each family has three kinds that follow one another; the id of the youngest is a multiple of 3.</summary>
public sealed class ZaziZazuAnimalsCategory
{
    /// <summary>The egg that is laid on the farm, and the kind of the first two animals.</summary>
    public const int Egg = 1000, Starter = 0;

    private const int FamilySize = 3;

    public int id;

    /// <summary>The number of the family. Only animals of one family have young.</summary>
    public int category;

    /// <summary>The same in every language, as saved chats refer to the kind by it.</summary>
    public string name = "";

    /// <summary>Seconds between two meals.</summary>
    public int growTime;

    /// <summary>The coins and the experience that a meal brings.</summary>
    public int growCoin, growExp;

    /// <summary>The price in the shop; an amount of 0 for what is not on sale.</summary>
    public Currency.Item buyPrice = new();

    public Currency.Item salePrice = new();
    public int shopOrder;
    public int isHot;

    /// <summary>How many strokes put the animal into the best of moods.</summary>
    public int moodNeed;

    /// <summary>The art kit with the kind's pictures.</summary>
    public string atlas = "";

    /// <summary>The names of the pictures: walking towards the player and away, and standing towards the player and away.</summary>
    public string[] forward = [], back = [], forwardidle = [], backidle = [];

    public float scale = 1f, shadowScale = 1f;

    /// <summary>The sounds that the animal makes.</summary>
    public string[] sound = [];

    public bool IsEgg => name.Contains('蛋');

    /// <summary>Which kind of its family this is: 0, 1 or 2.</summary>
    public int Step => StepOf(id);

    /// <summary>The name that the player reads.</summary>
    public string Title => VLoc.T("Dialogs", "SmallAnimal_" + id) ?? name;

    public static int StepOf(int id) => id % FamilySize;

    /// <summary>The id of the kind at this step of the same family.</summary>
    public static int Relative(int id, int step) => id - StepOf(id) + step;

    /// <summary>Shows the animal from the front, as large as fits.</summary>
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
