using System.Globalization;

namespace Shopvane;

/// <summary>What the chances are: worked out from the machine that draws.</summary>
public class LuckDrawInstruction : Component
{
    private static readonly LuckDrawClassification[] Classes = Enum.GetValues<LuckDrawClassification>();

    /// <summary>From common to super rare.</summary>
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
