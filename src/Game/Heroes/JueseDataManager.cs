namespace Shopvane;

/// <summary>What the player's helpers make easier, how far they have come and how they feel.</summary>
public static class JueseDataManager
{
    private const int UsualMood = 80;

    /// <summary>The part by which new orders come sooner, from 0 to 1. Nobody helps there yet.</summary>
    public static float orderBoardReduce => 0f;

    /// <summary>Moods go from 0 to 100.</summary>
    public static int emotionValueToboda => Prefs.GetInt("emotionValueToboda", UsualMood);

    public static int emotionValueTobor => Prefs.GetInt("emotionValueTobor", UsualMood);

    public static int emotionValueKVH => Prefs.GetInt("emotionValueKVH", UsualMood);

    /// <summary>0 for who has learnt nothing yet.</summary>
    public static int LevelOf(JueseEnum role) => PetManager.GetPetById((int)role)?.Level ?? 0;

    /// <summary>Which of a main character's faces is worn. There is one each so far.</summary>
    public static int GetBestUnlockRole(JueseEnum type) => 0;
}
