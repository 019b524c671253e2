namespace Shopvane;

/// <summary>
/// Messages of the day. The runtime values name the news cards, in their order, and those that may open by themselves: one a day at most, when the
/// player first comes to the farm after the start. What the player has seen and put off is saved.
/// </summary>
public partial class MotdManager : SavedComponent
{
    public static MotdManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>Marks cards as unread, because what they tell about has come back.</summary>
    public static void Renew(Func<ProtoMotd, bool> isAbout)
    {
        foreach (var card in WQProtoDatabase.All<ProtoMotd>().Where(isAbout))
            card.runtimeViewed = false;
    }

    /// <summary>Keeps a card away for its own waiting time.</summary>
    public void BeginManualCooldown(ProtoMotd? card)
    {
        if (card is null)
            return;
        var seconds = card.cardType is MotdCardType.FreeGiftWithPurchase or MotdCardType.FlashSale
            ? SavedValue.Read(WQVRuntime.Current, "CooldownBetweenFlashSales", card.cooldownSeconds)
            : card.cooldownSeconds;
        if (seconds <= 0)
            return;
        card.runtimeCooldownExpiration = WQTime.CurrentUnix() + seconds;
        Pick();
        WQGameManager.RequestSaveUserBlob();
    }

    protected override void Exchange(SavedFields fields)
    {
        nextAutopop = fields.Value("NAA", nextAutopop);
        var cards = fields.Part("cards");
        foreach (var card in WQProtoDatabase.All<ProtoMotd>())
        {
            if (cards?.Part(card.id!) is not { } saved)
                continue;
            card.runtimeViewed = saved.Value("V", card.runtimeViewed);
            card.runtimeCooldownExpiration = saved.Value("C", card.runtimeCooldownExpiration);
            card.runtimeLimitedTimeExpiration = saved.WaitEnd("L", card.runtimeLimitedTimeExpiration, card.limitedTimeSeconds);
            card.runtimeAutopopViewedCount = saved.Value("RV", card.runtimeAutopopViewedCount);
            card.runtimeNextAllowedAutopop = saved.Value("NAA", card.runtimeNextAllowedAutopop);
        }
    }
}
