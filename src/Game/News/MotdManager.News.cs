namespace Shopvane;

public partial class MotdManager
{
    private const double LookSeconds = 10, SecondsToArrive = 60;

    private double nextLook;
    private double? arrived;
    private long nextAutopop;

    /// <summary>The cards that suit the player now, in their order.</summary>
    public List<ProtoMotd> ActiveCards { get; private set; } = [];

    public IEnumerable<ProtoMotd> News => ActiveCards.Where(static card => !card.IsOffer());

    /// <summary>Cards that sell something. They aren't part of the news, but in Mr Finch's shop.</summary>
    public IEnumerable<ProtoMotd> Offers => ActiveCards.Where(static card => card.IsOffer());

    /// <summary>How many news cards the player hasn't seen.</summary>
    public int JewelCount => News.Count(static card => !card.runtimeViewed);

    public static int LevelGate => (int)WQProtoDatabase.GetSetting("MotdLevelGate");

    private static bool IsUnlocked => SavedValue.Read(WQVRuntime.Current, "MotdSystemEnabled", false) && WQLevelManager.CurLevel >= LevelGate;

    public override void Update()
    {
        if (!WQEntityChunkManager.AllEntitiesLoaded || WQGameManager.VisitMode || Clock.RealTime < nextLook)
            return;
        nextLook = Clock.RealTime + LookSeconds;
        Pick();
        if (MarketHud.showAllDoober)
            return;
        arrived ??= Clock.RealTime;
        // A player who has already begun to work there finds the card among the news.
        if (Clock.RealTime - arrived < SecondsToArrive && Attention.IsFree)
            OpenByItself();
    }

    public void OpenNews()
    {
        Pick();
        // Each card counts as seen once it was in the middle, so those that weren't come first.
        Open(News.OrderBy(static card => card.runtimeViewed));
    }

    public static void Open(IEnumerable<ProtoMotd> cards) => WQUIManager.Instance?.OpenCustomDialog<MotdMainDialog>()?.Populate(cards);

    internal void Pick()
    {
        foreach (var card in ActiveCards)
            EndLimitedTime(card);
        ActiveCards = IsUnlocked ? [.. Listed("MotdEnabledCards").Where(static card => card.CheckRequirements() && IsDrawn(card))] : [];
    }

    /// <summary>The card that may open by itself now; null for none.</summary>
    internal ProtoMotd? PickAutopop()
    {
        var now = WQTime.CurrentUnix();
        // If the clock was set back, the pause is no longer than a day.
        if (now < nextAutopop && now > nextAutopop - WQTime.DAY - 1 || SavedValue.Read(WQVRuntime.Current, "MotdPopUpSuppressed", true))
            return null;
        return Listed("MotdAutopopCards").FirstOrDefault(card =>
            ActiveCards.Contains(card) && (card.autopopCooldownSeconds == 0 || now >= card.runtimeNextAllowedAutopop));
    }

    internal void OpenByItself()
    {
        if (PickAutopop() is not { } card)
            return;
        var now = WQTime.CurrentUnix();
        nextAutopop = now + WQTime.DAY;
        card.runtimeNextAllowedAutopop = now + card.autopopCooldownSeconds;
        card.runtimeAutopopViewedCount++;
        // Opens only this card, as other news waits until the player asks for it.
        MotdMainDialog.OpenCustomMotd(card);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Whether the card has a template. Some don't have one yet.</summary>
    private static bool IsDrawn(ProtoMotd card) => WQUIManager.Instance?.GetCustomDialogTemplate(card.prefab ?? "") is not null;

    /// <summary>The cards that a runtime value names, in its order.</summary>
    private static IEnumerable<ProtoMotd> Listed(string value)
    {
        var all = WQProtoDatabase.All<ProtoMotd>().ToDictionary(static card => card.id!, StringComparer.OrdinalIgnoreCase);
        foreach (var id in SavedValue.Read(WQVRuntime.Current, value, "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (all.TryGetValue(id, out var card))
                yield return card;
    }

    /// <summary>Ends an offer whose time is over. It comes back after its pause, and is new then.</summary>
    private static void EndLimitedTime(ProtoMotd card)
    {
        if (card.limitedTimeSeconds <= 0 || card.runtimeLimitedTimeExpiration == 0 || WQTime.CurrentUnix() < card.runtimeLimitedTimeExpiration)
            return;
        card.runtimeCooldownExpiration = card.runtimeLimitedTimeExpiration + card.cooldownSeconds;
        card.runtimeLimitedTimeExpiration = 0;
        card.runtimeViewed = false;
        WQGameManager.RequestSaveUserBlob();
    }
}
