using System.Text;
using System.Text.RegularExpressions;

namespace Shopvane;

/// <summary>Makes names for players, and says which names and words are not allowed.</summary>
public partial class NameManager : Component
{
    public const int SEX_MALE = 0;
    public const int SEX_FEMALE = 1;

    /// <summary>Characters that may stand between the letters of a word without making it another one.</summary>
    private const string Separators = "^[]/-*×―()$%~!@#—…&￥+=<>《》！?？:：•`、。，,;；\"'‘’“”≤_.\\ ";

    public TextAsset? Asset_disallow;
    public TextAsset? Asset_surname;
    public TextAsset? Asset_maleName;
    public TextAsset? Asset_femaleName;

    private string[] disallowList = [], surnameList = [], maleNameList = [], femaleNameList = [];

    public static NameManager? Instance { get; private set; }

    public override void Awake()
    {
        Instance = this;
        disallowList = Read(Asset_disallow);
        surnameList = Read(Asset_surname);
        maleNameList = Read(Asset_maleName);
        femaleNameList = Read(Asset_femaleName);
    }

    /// <summary>Draws a name; empty when there are no lists to draw from.</summary>
    public string getRandomName(int sex) => Pick(surnameList) + Pick(sex == SEX_MALE ? maleNameList : femaleNameList);

    /// <summary>Draws one of the ids. The higher its rate, the more likely it is.</summary>
    /// <param name="maxrate">The sum of all rates.</param>
    public static int getRandomId(IReadOnlyList<int> idlist, IReadOnlyList<int> ratelist, int maxrate)
    {
        var roll = Rng.Range(0, maxrate);
        for (var i = 0; i < ratelist.Count; i++)
            if ((roll -= ratelist[i]) < 0)
                return idlist[i];
        return idlist[Math.Max(ratelist.Count - 1, 0)];
    }

    /// <summary>The length in bytes, as servers count it.</summary>
    public static int getStrLength(string value) => Encoding.UTF8.GetByteCount(value);

    /// <summary>Says why a player can't have this name; null for a good one.</summary>
    public string? checkRightful(string name) => Check(name, "name_");

    /// <summary>Says why a family can't have this name; null for a good one.</summary>
    public string? checkRightfulForFamily(string name) => Check(name, "family_name_");

    /// <summary>Replaces forbidden words with stars, even if something stands between their letters.</summary>
    public string ReplaceDisallowStrs(string str)
    {
        var letters = string.Concat(str.Where(static c => !Separators.Contains(c)));
        foreach (var word in disallowList)
            letters = letters.Replace(word, new string('*', word.Length));
        var next = 0;
        return string.Create(str.Length, str, (result, original) =>
        {
            for (var i = 0; i < original.Length; i++)
                result[i] = Separators.Contains(original[i]) ? original[i] : letters[next++];
        });
    }

    private string? Check(string name, string texts)
    {
        var problem = name.Replace(" ", "").Length == 0 ? "empty"
            : !Letters().IsMatch(name) ? "letters"
            : disallowList.Any(name.Contains) ? "word"
            : null;
        return problem is null ? null : GameText.Of(texts + problem);
    }

    private static string Pick(string[] list) => list.Length == 0 ? "" : Rng.Pick(list);

    private static string[] Read(TextAsset? file) =>
        file == null ? [] : file.Text.Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex(@"^[\w\u4e00-\u9fa5]+\z")]
    private static partial Regex Letters();
}
