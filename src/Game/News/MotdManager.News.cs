namespace Shopvane;

public partial class MotdManager
{
    private const double LookSeconds = 10, SecondsToArrive = 60;

    private double nextLook;
    private double? arrived;
    private long nextAutopop;

    /// <summary>The cards that fit now, in their order.</summary>
    public List<ProtoMotd> ActiveCards { get; private set; } = [];

    public IEnumerable<ProtoMotd> News => ActiveCards.Where(static card => !card.IsOffer());

    /// <summary>They are no news: Mr Finch has them in his shop.</summary>
    public IEnumerable<ProtoMotd> Offers => ActiveCards.Where(static card => card.IsOffer());

    /// <summary>How much of the news the player hasn't seen.</summary>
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
        // Who has begun to work there finds it among the news.
        if (Clock.RealTime - arrived < SecondsToArrive && Attention.IsFree)
            OpenByItself();
    }

    public void OpenNews()
    {
        Pick();
        Open(News);
    }

    public static void Open(IEnumerable<ProtoMotd> cards) => WQUIManager.Instance?.OpenCustomDialog<MotdMainDialog>()?.Populate(cards);

    internal void Pick()
    {
        foreach (var card in ActiveCards)
            EndLimitedTime(card);
        ActiveCards = IsUnlocked ? [.. Listed("MotdEnabledCards").Where(static card => card.CheckRequirements() && IsDrawn(card))] : [];
    }

    /// <summary>Null when none may open by itself now.</summary>
    internal ProtoMotd? PickAutopop()
    {
        var now = WQTime.CurrentUnix();
        // After the clock was set back the pause is no longer than a day.
        if (now < nextAutopop && now > nextAutopop - WQTime.DAY - 1 || SavedValue.Read(WQVRuntime.Current, "MotdPopUpSuppressed", true))
            return null;
        return Listed("MotdAutopopCards").FirstOrDefault(card =>
            ActiveCards.Contains(card) && (card.autopopCooldownSeconds == 0 || now >= card.runtimeNextAllowedAutopop));
    }

    /// <summary>Some cards are still to be drawn.</summary>
    private static bool IsDrawn(ProtoMotd card) => WQUIManager.Instance?.GetCustomDialogTemplate(card.prefab ?? "") is not null;

    /// <summary>Cards that a runtime value names, in its order.</summary>
    private static IEnumerable<ProtoMotd> Listed(string value)
    {
        var all = WQProtoDatabase.All<ProtoMotd>().ToDictionary(static card => card.id!, StringComparer.OrdinalIgnoreCase);
        foreach (var id in SavedValue.Read(WQVRuntime.Current, value, "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (all.TryGetValue(id, out var card))
                yield return card;
    }

    /// <summary>An offer for a limited time comes back after its pause, and is new then.</summary>
    private static void EndLimitedTime(ProtoMotd card)
    {
        if (card.limitedTimeSeconds <= 0 || card.runtimeLimitedTimeExpiration == 0 || WQTime.CurrentUnix() < card.runtimeLimitedTimeExpiration)
            return;
        card.runtimeCooldownExpiration = card.runtimeLimitedTimeExpiration + card.cooldownSeconds;
        card.runtimeLimitedTimeExpiration = 0;
        card.runtimeViewed = false;
        WQGameManager.RequestSaveUserBlob();
    }

    internal void OpenByItself()
    {
        if (PickAutopop() is not { } card)
            return;
        var now = WQTime.CurrentUnix();
        nextAutopop = now + WQTime.DAY;
        card.runtimeNextAllowedAutopop = now + card.autopopCooldownSeconds;
        card.runtimeAutopopViewedCount++;
        // Alone: what else is new waits until the player asks for it.
        MotdMainDialog.OpenCustomMotd(card);
        WQGameManager.RequestSaveUserBlob();
    }
}
