namespace Shopvane;

/// <summary>The letters in the farm's mailbox, the newest first. They stay until somebody opens them.</summary>
public static class LocalMail
{
    private const char Mark = '$';

    /// <summary>A letter has come or was opened.</summary>
    public static event Action? Changed;

    public static int Count => Prefs.GetInt("MailNum");

    public static List<MailListInfo> Letters =>
        [.. Prefs.GetString("MailInfo").Split(Mark, StringSplitOptions.RemoveEmptyEntries).Select(MailListInfo.Read).OfType<MailListInfo>()];

    /// <summary>Who writes the same again adds to the letter that still lies there.</summary>
    public static void Post(string text, params Currency.Item[] rewards)
    {
        var letters = Letters;
        if (letters.FindIndex(letter => letter.desc == text) is >= 0 and var same)
        {
            rewards = [.. Sum([.. letters[same].Rewards, .. rewards])];
            letters.RemoveAt(same);
        }
        Keep([new MailListInfo(text, rewards), .. letters]);
    }

    /// <summary>Empties one and throws it away.</summary>
    /// <param name="letter">As <see cref="Letters"/> gave it.</param>
    /// <param name="from">Where its rewards begin to fly.</param>
    public static void Open(MailListInfo letter, Vector3 from)
    {
        var letters = Letters;
        // Who taps twice is paid once.
        var place = letters.FindIndex(other => other.Write() == letter.Write());
        if (place < 0)
            return;
        letters.RemoveAt(place);
        Keep(letters);
        PaymentSDK.Deliver(letter.Rewards, "Mail", from);
    }

    /// <summary>Empties all at once: what is alike flies together.</summary>
    public static void OpenAll(Vector3 from)
    {
        var rewards = Sum(Letters.SelectMany(static letter => letter.Rewards)).ToList();
        Keep([]);
        PaymentSDK.Deliver(rewards, "Mail", from);
    }

    private static IEnumerable<Currency.Item> Sum(IEnumerable<Currency.Item> rewards) =>
        rewards.GroupBy(static reward => reward.key).Select(static alike => new Currency.Item { key = alike.Key, amount = alike.Sum(static reward => reward.amount) });

    private static void Keep(List<MailListInfo> letters)
    {
        Prefs.SetString("MailInfo", string.Join(Mark, letters.Select(static letter => letter.Write())));
        Prefs.SetInt("MailNum", letters.Count);
        Prefs.Save();
        Changed?.Invoke();
    }
}
