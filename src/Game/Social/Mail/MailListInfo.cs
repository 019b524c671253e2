using System.Globalization;

namespace Shopvane;

/// <summary>A letter in the farm's mailbox.</summary>
/// <param name="desc">As the player reads it.</param>
/// <param name="Rewards">What lies in the envelope: one or two things.</param>
public sealed record MailListInfo(string desc, IReadOnlyList<Currency.Item> Rewards)
{
    public static MailListInfo? Read(string text)
    {
        if (Json.ReadMap(text) is not { } letter)
            return null;
        var rewards =
            from reward in SavedValue.Read(letter, "reward", "").Split('|')
            let parts = reward.Split(',')
            where parts.Length == 2 && parts[0].Length > 0 && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out _)
            select new Currency.Item { key = parts[0], amount = int.Parse(parts[1], CultureInfo.InvariantCulture) };
        return new MailListInfo(Uri.UnescapeDataString(SavedValue.Read(letter, "desc", "")), [.. rewards]);
    }

    /// <summary>Two rewards always, the second perhaps empty; no "$" anywhere.</summary>
    public string Write() => Json.Write(new OrderedMap
    {
        ["reward"] = string.Join('|', Rewards.Select(static reward => $"{reward.key},{reward.amount}").Append(",0").Take(2)),
        ["desc"] = Uri.EscapeDataString(desc),
    });
}
