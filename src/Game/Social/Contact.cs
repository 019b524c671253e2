namespace Shopvane;

/// <summary>Somebody of the player's address book.</summary>
public sealed class Contact
{
    public Contact(OrderedMap entry)
    {
        if (entry.TryGetValue("first", out var first))
            Name = (string)first!;
        if (entry.TryGetValue("last", out var last))
            Name = $"{Name} {last}";
        if (entry.TryGetValue("mobile", out var number))
            Number = (string)number!;
    }

    public string Name { get; set; } = "";

    public string Number { get; set; } = "";
}
