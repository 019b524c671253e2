namespace Shopvane;

/// <summary>Messages of the day. Nobody sends any yet; what the player saw of each card, and put off, is kept.</summary>
public class MotdManager : SavedComponent
{
    public static MotdManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>Not now: the card stays away for its own time.</summary>
    public void BeginManualCooldown(ProtoMotd? card)
    {
        if (card is not { cooldownSeconds: > 0 })
            return;
        card.runtimeCooldownExpiration = WQTime.CurrentUnix() + card.cooldownSeconds;
        WQGameManager.RequestSaveUserBlob();
    }

    protected override void Exchange(SavedFields fields)
    {
        var cards = fields.Part("cards");
        foreach (var card in WQProtoDatabase.All<ProtoMotd>())
        {
            if (cards?.Part(card.id!) is not { } saved)
                continue;
            card.runtimeViewed = saved.Value("V", card.runtimeViewed);
            card.runtimeCooldownExpiration = saved.Value("C", card.runtimeCooldownExpiration);
            card.runtimeLimitedTimeExpiration = saved.Value("L", card.runtimeLimitedTimeExpiration);
            card.runtimeAutopopViewedCount = saved.Value("RV", card.runtimeAutopopViewedCount);
            card.runtimeNextAllowedAutopop = saved.Value("NAA", card.runtimeNextAllowedAutopop);
        }
    }
}
