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
        HudEntry.KeepsAll = true;
        Do("console", $"praise {Math.Min(3 + level / 2, 20)}");
        Do("furnish", $"{Math.Min(1 + level / 8, 5)}");
        Do("give", $"coin {level * 1000}");
        Do("give", $"key {level * 10}");
        if (level >= 15)
        {
            Do("console", "land");
            Do("full-street", "");
            Do("full-car-park", "");
            Do("place", "CountyFair_01 -24 -2");
            Do("give", "Red_Ribbon_01 5");
            Do("give", "Yellow_Ribbon_01 5");
            Do("place", "Dog_House_01 -24 5");
            Do("place", "Inn_01");
            Do("console", "hand Barley_01");
            // The book asks for a name, as it does when a new player gets to level 3.
            InventoryHelper.SetFlag("seen_Popup_Name", 0);
        }
        if (level >= 30)
            FullFarm.Build(level);
        game.Run(3f);

        static void Do(string step, string words) => JourneySteps.All[step](words);
    }
}
