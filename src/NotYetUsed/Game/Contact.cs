/*
 * Builds a display name and a number from an address book entry. Fields that are missing or aren't
 * text count as empty.
 */
namespace Shopvane;

/// <summary>Somebody from the player's address book.</summary>
public sealed class Contact
{
    public Contact(OrderedMap entry)
    {
        Name = entry.GetValueOrDefault("first") as string ?? "";
        if (entry.GetValueOrDefault("last") is string last)
            Name += " " + last;
        Number = entry.GetValueOrDefault("mobile") as string ?? "";
    }

    public string Name { get; set; }

    public string Number { get; set; }
}
