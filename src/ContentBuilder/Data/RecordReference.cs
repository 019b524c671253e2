using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>A place in the data that names another record, a picture, template or sound, or a scripted action.</summary>
internal sealed record RecordReference(string File, int Line, RecordMember Member, string Id)
{
    /// <param name="assets">The names of all that is no record, by the class that stands for it; null where they could not be found out.</param>
    public void Check(Dictionary<string, ProtoData> known, Dictionary<Type, HashSet<string>?> assets, Problems problems)
    {
        foreach (var type in Member.Refers)
            if (assets.TryGetValue(type, out var names) ? names?.Contains(Id) != false : type.IsInstanceOfType(known.GetValueOrDefault(Id)))
                return;
        var wanted = string.Join(" or ", Member.Refers.Select(type => type.Name));
        problems.Add(File, Line, "CB020", $"{Member.Name} names '{Id}', which is no {wanted}");
    }
}
