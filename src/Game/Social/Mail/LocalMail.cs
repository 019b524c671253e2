namespace Shopvane;

/// <summary>The letters in the farm's mailbox, the newest first. They stay until somebody opens them.</summary>
public static class LocalMail
{
    private const char Mark = '$';

    /// <summary>Raised when a letter has come or was opened.</summary>
    public static event Action? Changed;

    /// <summary>Raised with the number of a neighbour who got what they asked for.</summary>
    public static event Action<ulong>? WishGranted;

    public static int Count => Prefs.GetInt("MailNum");

    public static List<MailListInfo> Letters =>
        [.. Prefs.GetString("MailInfo").Split(Mark, StringSplitOptions.RemoveEmptyEntries).Select(MailListInfo.Read).OfType<MailListInfo>()];

    /// <summary>Puts a letter into the mailbox. If one with the same text still waits, the rewards are added to it, unless there are too many kinds.</summary>
    public static void Post(string text, params Currency.Item[] rewards)
    {
        var letters = Letters;
        if (letters.FindIndex(letter => letter.desc == text && AllOf(letter).Length <= MailListInfo.MostRewards) is >= 0 and var same)
        {
            rewards = AllOf(letters[same]);
            letters.RemoveAt(same);
        }
        Deliver(new MailListInfo(text, rewards), letters);

        Currency.Item[] AllOf(MailListInfo letter) => [.. Currency.Sum([.. letter.Rewards, .. rewards])];
    }

    /// <summary>Brings a letter from a neighbour who asks for something of the player's, and pays for it.</summary>
    public static void Ask(string text, ulong from, Currency.Item wish, Currency.Item pay) => Deliver(new MailListInfo(text, [pay], from, wish), Letters);

    /// <summary>Removes the letters of neighbours who ask for something: they have found somebody else.</summary>
    public static void ForgetWishes()
    {
        var letters = Letters;
        if (letters.RemoveAll(static letter => letter.Wish is not null) > 0)
            Keep(letters);
    }

    /// <summary>Opens a letter: gives what a neighbour asks for, takes what is in it, and removes it.</summary>
    /// <param name="letter">One of <see cref="Letters"/>.</param>
    /// <param name="from">Where its rewards begin to fly.</param>
    public static void Open(MailListInfo letter, Vector3 from)
    {
        var letters = Letters;
        // A second tap doesn't find the letter any more, so it is paid once.
        var place = letters.FindIndex(other => other.Write() == letter.Write());
        if (place < 0 || !HandOver(letter.Wish))
            return;
        letters.RemoveAt(place);
        Keep(letters);
        Prizes.Give(letter.Rewards, "Mail", from);
        if (letter.Wish is not null)
            WishGranted?.Invoke(letter.From);
    }

    /// <summary>Opens all letters at once, except those that ask for something. What is alike is added up.</summary>
    public static void OpenAll(Vector3 from)
    {
        var (wishes, letters) = (Letters.FindAll(static letter => letter.Wish is not null), Letters.FindAll(static letter => letter.Wish is null));
        Keep(wishes);
        Prizes.Give([.. Currency.Sum(letters.SelectMany(static letter => letter.Rewards))], "Mail", from);
    }

    /// <summary>The letters whose presents can be taken unread: nobody asks for anything, and the barn has room for all of them together.</summary>
    public static List<MailListInfo> FindPresents()
    {
        List<Currency.Item> found = [];
        return Letters.FindAll(letter =>
        {
            List<Currency.Item> all = [.. Currency.Sum([.. found, .. letter.Rewards])];
            var canTake = letter is { Wish: null, Rewards.Count: > 0 }
                && DooberBatch.CheckVaultLimits(all.Select(static item => KeyValuePair.Create(item.key, item.amount)), showDialogsOnFailure: false);
            if (canTake)
                found = all;
            return canTake;
        });
    }

    /// <summary>Takes the presents out of some letters, which stay in the mailbox to be read.</summary>
    /// <param name="from">Where the presents begin to fly.</param>
    public static void TakePresents(List<MailListInfo> chosen, Vector3 from)
    {
        var letters = Letters;
        List<Currency.Item> presents = [];
        foreach (var letter in chosen)
            if (letters.FindIndex(other => other.Write() == letter.Write()) is >= 0 and var place)
            {
                letters[place] = letter with { Rewards = [], Taken = letter.Rewards };
                presents.AddRange(letter.Rewards);
            }
        Keep(letters);
        Prizes.Give([.. Currency.Sum(presents)], "Mail", from);
    }

    /// <summary>Takes what a neighbour asks for. False when the player has too little of it, and is told what is missing.</summary>
    private static bool HandOver(Currency.Item? wish)
    {
        var missing = wish is null ? 0 : wish.amount - InventoryHelper.CountOf(wish.key);
        if (missing > 0)
        {
            var item = ItemManager.Instance?.GetItem(wish!.key)?.GetItemTitle();
            var text = VLoc.T2("Dialogs", "Mail_Missing", "count", missing, "item", item) ?? "";
            ToasterHelper.ShowInfoToaster(text, 3f, customIcon: Currency.IconOf(wish!.key));
        }
        else if (wish is not null)
            InventoryHelper.Currency!.Remove(wish.key, wish.amount, "Wish");
        return missing <= 0;
    }

    private static void Deliver(MailListInfo letter, List<MailListInfo> others)
    {
        Keep([letter, .. others]);
        WQEngineNotifications.RaiseSound("sndLetter");
    }

    private static void Keep(List<MailListInfo> letters)
    {
        // Keep the letters that this version can't read: the one that has written them may.
        var unread = Prefs.GetString("MailInfo").Split(Mark, StringSplitOptions.RemoveEmptyEntries).Where(static letter => MailListInfo.Read(letter) is null);
        Prefs.SetString("MailInfo", string.Join(Mark, letters.Select(static letter => letter.Write()).Concat(unread)));
        Prefs.SetInt("MailNum", letters.Count);
        Prefs.Save();
        Changed?.Invoke();
    }
}
