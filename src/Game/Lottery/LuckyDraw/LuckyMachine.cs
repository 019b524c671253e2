namespace Shopvane;

/// <summary>
/// Draws prizes, one alone or ten at once. Chance picks a class first, and then a prize of it. The odds that
/// players see are worked out from the same weights.
/// </summary>
public sealed class LuckyMachine(IReadOnlyList<LuckDrawClassificationConf> classes, IReadOnlyList<LuckDrawCategoryConf> prizes)
{
    public const int Ten = 10;

    private const int MostSuperRare = 3;

    public IReadOnlyList<LuckDrawCategoryConf> Prizes => prizes;

    /// <summary>A machine with its prizes for this player now: clothes and licences can be won only once, and recipe notes while they are of use.</summary>
    public static LuckyMachine Of(LuckDrawVariant variant)
    {
        var tables = MarketConfManager.instance!;
        var prizes = variant switch
        {
            LuckDrawVariant.Summer => tables.luckDrawCategoryConfList_Summer,
            LuckDrawVariant.ValentineDay => tables.luckDrawCategoryConfList_ValentineDay,
            _ => tables.luckDrawCategoryConfList,
        };
        prizes.ForEach(static prize => prize.Grow());
        return new LuckyMachine(tables.luckDrawClassificationConfList, prizes.FindAll(static prize => LuckDrawDataManager.instance?.IsExcluded(prize) != true));
    }

    /// <param name="isTen">Whether to draw ten at once. These contain nothing twice, and at least one that is super rare.</param>
    /// <param name="random">Returns a number from 0 to below the one that it gets. By default nobody can foresee it.</param>
    public List<LuckDrawCategoryConf> Draw(bool isTen, Func<int, int>? random = null)
    {
        random ??= Rng.Unforeseeable;
        var (left, drawn) = (prizes.ToList(), new List<LuckDrawCategoryConf>());
        var sure = isTen ? random(Ten) : -1;
        for (var i = 0; i < (isTen ? Ten : 1); i++)
        {
            var open = ClassesLeft(isTen, i == sure, Count(drawn, LuckDrawClassification.SuperRare), rarity => Count(left, rarity));
            if (open.Count == 0)
                break;
            var chosen = Weighted.Pick(open, static row => row.probability, random)!.classification;
            var prize = Weighted.Pick(left.FindAll(row => row.classification == chosen), static row => row.weight, random)!;
            left.Remove(prize);
            drawn.Add(prize);
        }
        return drawn;
    }

    /// <summary>The chance that a single draw brings something of a class, from 0 to 1.</summary>
    public double ChanceOfOne(LuckDrawClassification rarity)
    {
        var open = ClassesLeft(isTen: false, isSure: false, 0, Held);
        return open.Where(row => row.classification == rarity).Sum(static row => (double)row.probability) / open.Sum(static row => row.probability);
    }

    /// <summary>How many prizes of a class ten draws bring on average.</summary>
    public double AverageOfTen(LuckDrawClassification rarity)
    {
        var average = 0.0;
        for (var sure = 0; sure < Ten; sure++)
        {
            // How likely each mixture of classes is after each draw.
            var mixtures = new Dictionary<(int Common, int Rare, int SuperRare), double> { [default] = 1.0 };
            for (var i = 0; i < Ten; i++)
            {
                var next = new Dictionary<(int, int, int), double>();
                foreach (var (drawn, chance) in mixtures)
                {
                    var open = ClassesLeft(isTen: true, i == sure, drawn.SuperRare, one => Held(one) - Of(drawn, one));
                    var all = open.Sum(static row => row.probability);
                    foreach (var row in open)
                    {
                        var mixture = row.classification switch
                        {
                            LuckDrawClassification.Common => drawn with { Common = drawn.Common + 1 },
                            LuckDrawClassification.Rare => drawn with { Rare = drawn.Rare + 1 },
                            _ => drawn with { SuperRare = drawn.SuperRare + 1 },
                        };
                        next[mixture] = next.GetValueOrDefault(mixture) + chance * row.probability / all;
                    }
                }
                mixtures = next;
            }
            average += mixtures.Sum(mixture => Of(mixture.Key, rarity) * mixture.Value) / Ten;
        }
        return average;

        static int Of((int Common, int Rare, int SuperRare) drawn, LuckDrawClassification one) => one switch
        {
            LuckDrawClassification.Common => drawn.Common,
            LuckDrawClassification.Rare => drawn.Rare,
            _ => drawn.SuperRare,
        };
    }

    /// <summary>The classes that the next draw can bring.</summary>
    private List<LuckDrawClassificationConf> ClassesLeft(bool isTen, bool isSure, int superRares, Func<LuckDrawClassification, int> left)
    {
        var open = classes.Where(row => row.probability > 0 && left(row.classification) > 0
            && (row.classification != LuckDrawClassification.SuperRare || isTen && superRares < MostSuperRare)).ToList();
        return isSure && open.Find(static row => row.classification == LuckDrawClassification.SuperRare) is { } best ? [best] : open;
    }

    private int Held(LuckDrawClassification rarity) => Count(prizes, rarity);

    private static int Count(IEnumerable<LuckDrawCategoryConf> prizes, LuckDrawClassification rarity) =>
        prizes.Count(prize => prize.classification == rarity && prize.weight > 0);
}
