using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>A place in the data that names another record.</summary>
internal sealed record RecordReference(string File, int Line, RecordMember Member, string Id)
{
    public void Check(Dictionary<string, ProtoData> known, HashSet<string>? pictures, Problems problems)
    {
        if (Member.Refers.Contains(typeof(AtlasSprite)) && (pictures == null || pictures.Contains(Id)))
            return;
        if (known.TryGetValue(Id, out var record) && Array.Exists(Member.Refers, type => type.IsInstanceOfType(record)))
            return;
        var wanted = string.Join(" or ", Member.Refers.Select(type => type.Name));
        problems.Add(File, Line, "CB020", $"{Member.Name} names '{Id}', which is no {wanted}");
    }
}
