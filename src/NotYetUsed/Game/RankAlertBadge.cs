namespace Shopvane;

/// <summary>How many prizes have come since the player last looked at the lists.</summary>
public class RankAlertBadge : MessageAlertBadge
{
    protected override int Count => NotifyManager.Instance.UnseenPrizes;
}
