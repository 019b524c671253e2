using System.Reflection;

namespace Shopvane;

/// <summary>
/// The members of one record class. Reader, writer, checks and overrides of the design data all work from this table.
/// </summary>
public sealed class RecordClass
{
    /// <summary>The class numbers of drops with a chance, and of those that depend on heroes.</summary>
    internal const int RandomLoot = 401, HeroLoot = 402;

    /// <summary>Records whose class number is above this one can be replaced.</summary>
    private const int LastFixedTag = 200;

    private const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, RecordClass> Known = [];

    // The table of a class is only made when its first record comes: making them takes a large part of the reading time.
    private static readonly Dictionary<int, Type> ByTag = [];

    private readonly RecordMember?[] byNumber;

    static RecordClass()
    {
        foreach (var type in TypeRegistry.Derived(typeof(ProtoData)))
            if (type.GetCustomAttribute<ProtoDerivedFromData>() is { } mark)
                ByTag[mark.tag] = type;
    }

    private RecordClass(Type type)
    {
        Type = type;
        Known[type] = this;
        Tag = type.GetCustomAttribute<ProtoDerivedFromData>()?.tag ?? 0;
        var bases = new Stack<Type>();
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
            bases.Push(t);
        var members = new List<RecordMember>();
        foreach (var (name, number) in type.GetCustomAttribute<InheritedMembers>()?.Numbers ?? [])
            members.Add(new RecordMember(type.GetProperty(name) ?? throw new InvalidOperationException($"{type.Name} inherits no {name}"), number));
        // Properties come before fields in the file.
        foreach (var declaring in bases)
            AddMarked(declaring.GetProperties(OwnMembers));
        foreach (var declaring in bases)
            AddMarked(declaring.GetFields(OwnMembers));
        Members = [.. members];
        var highest = -1;
        foreach (var member in members)
            highest = Math.Max(highest, member.Number);
        byNumber = new RecordMember?[highest + 1];
        foreach (var member in members)
            byNumber[member.Number] = member;

        void AddMarked(MemberInfo[] candidates)
        {
            foreach (var member in candidates)
                if (member.GetCustomAttribute<ProtoMember>() is { } mark)
                    members.Add(new RecordMember(member, mark.Number));
        }
    }

    /// <summary>All classes of design records.</summary>
    public static IEnumerable<RecordClass> Records => ByTag.Values.Select(Of);

    public Type Type { get; }

    /// <summary>The number of this class in the data file; 0 for a class that only occurs inside records.</summary>
    public int Tag { get; }

    /// <summary>The members in the order in which they are written.</summary>
    public RecordMember[] Members { get; }

    /// <summary>The table of any class that occurs in the data file.</summary>
    public static RecordClass Of(Type type)
    {
        lock (Known)
            return Known.GetValueOrDefault(type) ?? new RecordClass(type);
    }

    /// <summary>The class of design records with this number in the data file.</summary>
    public static RecordClass? OfTag(int tag) => ByTag.TryGetValue(tag, out var type) ? Of(type) : null;

    public RecordMember? Find(int number) => (uint)number < (uint)byNumber.Length ? byNumber[number] : null;

    /// <summary>Finds a member by its own name, or by the designers' name for it.</summary>
    public RecordMember? Find(string name) => Array.Find(Members, m => m.Name == name || m.Column == name);

    public object Create() => Activator.CreateInstance(Type)!;

    /// <summary>
    /// A record may contain another complete record, which then takes its place. This finds the class of the inner record by
    /// its number: the same class for most records, a derived one for loot.
    /// </summary>
    public RecordClass? Replacement(int number) => number switch
    {
        RandomLoot or HeroLoot when typeof(ProtoFixedLootInfo).IsAssignableFrom(Type) => LootKind(number),
        > LastFixedTag when number == Tag => this,
        _ => null,
    };

    private RecordClass? LootKind(int number)
    {
        var kind = Of(number == RandomLoot ? typeof(ProtoRandomLootInfo) : typeof(ProtoHeroLootInfo));
        return Type.IsAssignableFrom(kind.Type) ? kind : null;
    }
}
