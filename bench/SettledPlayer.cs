using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>Gives a new player what others have after weeks.</summary>
internal static class SettledPlayer
{
    public static void Prepare(GameDriver game, int level)
    {
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Run(3f);
        Do("level", $"{level}");
        Do("console", $"praise {Math.Min(3 + level / 2, 20)}");
        Do("furnish", $"{Math.Min(1 + level / 8, 5)}");
        Do("give", $"coin {level * 1000}");
        Do("give", $"key {level * 10}");
        if (level >= 15)
        {
            Do("console", "land");
            Do("full-street", "");
            Do("full-car-park", "");
        }
        if (level >= 30)
            Do("full-farm", "");
        game.Run(3f);

        static void Do(string step, string words) => JourneySteps.All[step](words);
    }
}
