using System.Globalization;

namespace Shopvane;

/// <summary>Shows the chances of a lucky machine, which the machine itself works out.</summary>
public class LuckDrawInstruction : Component
{
    private static readonly LuckDrawClassification[] Classes = Enum.GetValues<LuckDrawClassification>();

    /// <summary>One for each class, from common to super rare.</summary>
    public Label[] ofOne = [], ofTen = [];

    public void Show(LuckyMachine machine)
    {
        foreach (var (i, rarity) in Classes.Index())
        {
            var chance = machine.ChanceOfOne(rarity);
            ofOne[i].Text = chance > 0 ? chance.ToString("0.#%", CultureInfo.CurrentCulture) : VLoc.T("Dialogs", "Luck_Never") ?? "";
            ofTen[i].Text = VLoc.T2("Dialogs", "Luck_About", "count", machine.AverageOfTen(rarity).ToString("0.0", CultureInfo.CurrentCulture)) ?? "";
        }
    }
}
