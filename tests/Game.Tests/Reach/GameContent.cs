/*
 * Loads the packed scenes, templates and records once, in the constructor, and keeps what they
 * name in sets and lists that tests can search. Scenes and templates take one path: Read walks the
 * components of an object tree, ReadFields notes which members have a value, and ReadValue sorts
 * that value into texts or templates, or goes back to ReadFields for a nested record. Records take
 * another, the recursive TextsOf, which labels a text with the members that lead to it.
 */
using System.Collections;
using System.Text;
using System.Text.RegularExpressions;

namespace Shopvane.ReachTests;

/// <summary>What the packed content names and fills in. Needs a running engine.</summary>
internal sealed partial class GameContent
{
    private readonly string folder = Assets.FindFolder();

    public GameContent()
    {
        Assets.Open(folder);
        foreach (var path in PathsIn("scenes"))
            foreach (var root in Assets.BuildScene(path)!)
                Read(root);
        // A copy, made between the two loops: the templates below go on adding to Texts, and
        // SceneTexts must not grow with it.
        SceneTexts = [.. Texts];
        foreach (var path in PathsIn("templates"))
            Read(Assets.Load<SceneObject>(path)!);
        Records = WQProtoSerializer2.Deserialize(File.ReadAllBytes(Path.Combine(folder, "ProtoDB", "ProtoDB.bytes"))).datas;
        RecordTexts = [.. Records.SelectMany(static record => TextsOf(record.Value.GetType().Name, record.Value))];
    }

    /// <summary>All texts in fields of components.</summary>
    public HashSet<string> Texts { get; } = [];

    /// <summary>Those of the scenes: of everything that is there from the start.</summary>
    public HashSet<string> SceneTexts { get; }

    /// <summary>The fields with a value, by their name.</summary>
    public Dictionary<string, HashSet<Type>> FilledFields { get; } = [];

    /// <summary>The templates that components of other templates refer to.</summary>
    public HashSet<SceneObject> NamedTemplates { get; } = [];

    public IReadOnlyDictionary<string, ProtoData> Records { get; }

    /// <summary>All texts in records, with their places: "ProtoQuest.rewards.item".</summary>
    public List<(string Member, string Text)> RecordTexts { get; }

    /// <summary>
    /// The order of the cases matters: a string is also a sequence, and as a list of characters it
    /// would give nothing. Items of a list keep the list's place, without a number, so two rewards
    /// of a quest both give "ProtoQuest.rewards.item".
    /// </summary>
    public static IEnumerable<(string Member, string Text)> TextsOf(string place, object? value) => value switch
    {
        null => [],
        string text => [(place, text)],
        // Texts in rules begin with an apostrophe.
        ProtoExpression rule => TextsOf(place, rule.rpnStream?.Select(static word => word.TrimStart('\''))),
        KeyValuePair<string, int> pair => [(place, pair.Key)],
        KeyValuePair<string, string> pair => [(place, pair.Key), (place, pair.Value)],
        // What stands on a farm.
        KeyValuePair<string, byte[]> part => Word().Matches(Encoding.UTF8.GetString(Zip.Decompress(part.Value))).Select(match => (place, match.Value)),
        IEnumerable list => list.Cast<object?>().SelectMany(item => TextsOf(place, item)),
        _ when value.GetType().IsPrimitive || value is Enum => [],
        _ => RecordClass.Of(value.GetType()).Members.SelectMany(member => TextsOf($"{place}.{member.Name}", member.Get(value))),
    };

    /// <summary>
    /// Gives paths as the content names them: "scenes/farm/Barn.xml" becomes "farm/Barn", with
    /// forward slashes on Windows too.
    /// </summary>
    private IEnumerable<string> PathsIn(string kind) =>
        Directory.EnumerateFiles(Path.Combine(folder, kind), "*.xml", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(Path.Combine(folder, kind), file), null).Replace('\\', '/'));

    private void Read(SceneObject root)
    {
        foreach (var component in root.GetAllInChildren<Component>(includeInactive: true))
            ReadFields(component, root);
    }

    private void ReadFields(object holder, SceneObject root)
    {
        foreach (var member in AuthoredMember.Of(holder.GetType()))
        {
            // Null, an empty text and an empty collection count as not filled in. Zero and false
            // count as filled.
            if (member.Get(holder) is not { } value || value is "" or ICollection { Count: 0 })
                continue;
            if (!FilledFields.TryGetValue(member.Name, out var holders))
                FilledFields[member.Name] = holders = [];
            // This is the holder's own class, not the one that declares the member, so a search
            // for an inherited field has to accept subclasses.
            holders.Add(holder.GetType());
            // A window's name for itself opens nothing.
            if (member.Name != nameof(WQDialog.dialogIdentifier))
                ReadValue(value, root);
        }
    }

    private void ReadValue(object value, SceneObject root)
    {
        switch (value)
        {
            case string text:
                Texts.Add(text);
                break;
            case Callback { argument: { } text }:
                Texts.Add(text);
                break;
            // Only the top of another tree is a template. References inside the tree being read,
            // or to its own root, prove nothing.
            case SceneObject { Parent: null } named when named != root:
                NamedTemplates.Add(named);
                break;
            case Component { Owner: { Parent: null } named } when named != root:
                NamedTemplates.Add(named);
                break;
            case IEnumerable list:
                foreach (var item in list.OfType<object>())
                    ReadValue(item, root);
                break;
            case not EngineObject when AuthoredMember.IsRecord(value.GetType()):
                ReadFields(value, root);
                break;
        }
    }

    /// <summary>
    /// Commas, quotes and brackets separate words, hyphens and colons don't: "a-b:1,c" gives
    /// "a-b:1" and "c".
    /// </summary>
    [GeneratedRegex(@"[\w:-]+")]
    private static partial Regex Word();
}
