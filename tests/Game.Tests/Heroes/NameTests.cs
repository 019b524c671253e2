/*
 * Tests the filter for forbidden words, the checks on chosen names and the drawing of random ones.
 * The constructor gives a NameManager tiny word lists of its own, so that results can be foretold.
 */
namespace Shopvane.HeroesTests;

public sealed class NameTests : GameTest
{
    private readonly NameManager names;

    public NameTests()
    {
        Assets.Open(Assets.FindFolder());
        // The holder stays inactive until the language table and all lists are set, so that its
        // components don't start without them.
        var holder = new SceneObject("Names") { Active = false };
        holder.Add<LanguageMgr>();
        holder.Add<LanguageConfManager>().Language_Conf_Text = [Assets.Load<TextAsset>("text/language-table")!];
        names = holder.Add<NameManager>();
        // Two kinds of line ends, and one at the close that must not count as an empty word.
        names.Asset_disallow = new TextAsset("abc\r\n坏话\n"u8.ToArray());
        names.Asset_surname = new TextAsset("王\n"u8.ToArray());
        names.Asset_maleName = new TextAsset("大树\n"u8.ToArray());
        names.Asset_femaleName = new TextAsset("小花\n"u8.ToArray());
        holder.Active = true;
    }

    [Theory]
    [InlineData("a-b-c!", "*-*-*!")]
    [InlineData("xabcx, a b", "x***x, a b")]
    [InlineData("说坏 话。", "说* *。")]
    [InlineData("", "")]
    public void MaskingForbiddenWordsKeepsSeparatorsBetweenLetters(string text, string masked) => Assert.Equal(masked, names.ReplaceDisallowStrs(text));

    [Fact]
    public void RandomIdsAreDrawnAccordingToTheirWeights()
    {
        // The weights add up to the 4 passed last. The 8 weighs nothing and never appears, and the
        // 9 is due 3000 times in 4000; 200 either way is some seven standard deviations.
        var drawn = Enumerable.Range(0, 4000).CountBy(static _ => NameManager.getRandomId([7, 8, 9], [1, 0, 3], 4)).ToDictionary();
        Assert.Equal([7, 9], drawn.Keys.Order());
        Assert.InRange(drawn[9], 2800, 3200);
    }

    /// <summary>
    /// Both checks must agree. A forbidden word counts inside a longer one, too, and so does a line
    /// break at the end.
    /// </summary>
    [Theory]
    [InlineData("Clover_7", true)]
    [InlineData("王小花", true)]
    [InlineData("Юлія", true)]
    [InlineData("  ", false)]
    [InlineData("two words", false)]
    [InlineData("xabc", false)]
    [InlineData("Clover\n", false)]
    public void NamesWithSpacesOrForbiddenWordsAreRejected(string name, bool isGood) =>
        Assert.Equal((isGood, isGood), (names.checkRightful(name) is null, names.checkRightfulForFamily(name) is null));

    /// <summary>
    /// One surname and one first name for each gender leave chance nothing to choose.
    /// </summary>
    [Fact]
    public void RandomNamesMatchThePlayersGender() =>
        Assert.Equal(("王大树", "王小花"), (names.getRandomName(NameManager.SEX_MALE), names.getRandomName(NameManager.SEX_FEMALE)));
}
