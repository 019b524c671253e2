namespace Shopvane;

/// <summary>Messages of the day. Nobody sends any yet; a card that the player puts off is remembered.</summary>
public class MotdManager : Component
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
}
