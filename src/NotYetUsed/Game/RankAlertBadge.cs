namespace Shopvane;

/// <summary>Badge with the number of prizes that have come since the player last looked at the ranks.</summary>
public class RankAlertBadge : MessageAlertBadge
{
    protected override int Count => NotifyManager.Instance.UnseenPrizes;
}
