using System.Globalization;

namespace Shopvane;

/// <summary>The members that a record class has from its base, and their numbers in the data file: "icon 2, prefab 3".</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InheritedMembers(string numbers) : Attribute
{
    public IEnumerable<(string Name, int Number)> Numbers =>
        numbers.Split(", ").Select(static entry => entry.Split(' ')).Select(static entry => (entry[0], int.Parse(entry[1], CultureInfo.InvariantCulture)));
}
