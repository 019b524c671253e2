namespace Shopvane;

/// <summary>The market's praise: its level, and the way to the next one.</summary>
public class HudPriseDisplay : WQHudResourceDisplay
{
    public Label? LevelLabel;
    public Slider? XpProgressBar;

    public override int tweenedAmount
    {
        get => Amount;
        set
        {
            Amount = value;
            MarketPriseLevelConf? current = null, next = null;
            var sum = 0;
            foreach (var row in MarketConfManager.instance?.marketPriseLevels ?? [])
            {
                sum += row.prise;
                if (value < sum)
                {
                    next = row;
                    break;
                }
                current = row;
            }
            if (current is null)
                return;
            LevelLabel.Write($"{current.level}");
            ShowWay(XpProgressBar, value - sum + (next?.prise ?? 0), next?.prise);
        }
    }

    protected override void Register() { }
}
