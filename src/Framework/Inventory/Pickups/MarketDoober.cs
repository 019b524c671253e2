namespace Shopvane;

/// <summary>A coin in the supermarket that flies to its counter on the HUD.</summary>
public class MarketDoober : DroppedPickup
{
    private const int CoinsInBurst = 5;

    // Keeps the text above the coins in the air.
    private const float TextHeight = 0.2f;

    [Runtime] public Action? ReachOutCallback;

    public static event ItemIdHandler? DooberDropped, DooberCollected, DooberToHUDTweenComplete;

    public static void RaiseDooberDropped(string itemId) => DooberDropped?.Invoke(itemId);

    public static void RaiseDooberCollected(string itemId) => DooberCollected?.Invoke(itemId);

    public static void RaiseDooberToHUDTweenComplete(string itemId) => DooberToHUDTweenComplete?.Invoke(itemId);

    /// <summary>Lets five coins jump out of a place and fly off one after another. The last one carries the whole amount.</summary>
    /// <param name="reachOut">Called when the last coin arrives.</param>
    public static void Burst(Vector3 position, string resource, int amount, Action? reachOut = null)
    {
        var start = new Vector3(position.X, position.Y + 0.15f, 0.5f);
        for (var i = 0; i < CoinsInBurst; i++)
        {
            var isLast = i == CoinsInBurst - 1;
            var element = WQUIManager.Instance!.CreateSuperMarketDoober(resource, amount, start, 0.5f, i, grantImmediate: false);
            element.Get<WQUIFollowTarget>()!.Enabled = false;
            element.Position = start;
            element.LocalScale *= 0.5f;
            var coin = element.Get<MarketDoober>()!;
            coin.PauseTime = 0.1f + 0.2f * i;
            coin.DisperseOnMap = false;
            coin.FlyText = coin.addInventory = isLast;
            coin.ReachOutCallback = isLast ? reachOut : null;
        }
    }

    protected override void TakeOff()
    {
        if (PauseTime > 0f)
            Leap();
        Fly(FindDestination(WQUIManager.Instance!.CurrentMarketHud), PauseTime, CollectionTime);
    }

    protected override void ShowText() =>
        WQFlyOffTextManager.Instance?.SpawnText(AmountText(), Owner.Position + new Vector3(0f, TextHeight, 0f), 1.5f, TextColor);

    protected override void RaiseDropped() => RaiseDooberDropped(ResourceType);

    protected override void RaiseCollected() => RaiseDooberCollected(ResourceType);

    protected override void OnReachHudReadout()
    {
        base.OnReachHudReadout();
        ReachOutCallback?.Invoke();
    }

    protected override void OnCollectAnimationComplete()
    {
        if (FliesToCounter)
            RaiseDooberToHUDTweenComplete(ResourceType);
        Remove();
    }

    /// <summary>Spreads the coins like a fountain: each gets a place of its own in the air.</summary>
    private void Leap()
    {
        Pop(1.5f);
        var side = Index % CoinsInBurst - CoinsInBurst / 2;
        var place = Icon.Owner.LocalPosition + new Vector3(side * 55f, 90f - 14f * side * side, 0f);
        Tween.Position(Icon.Owner, place, MathF.Min(PauseTime, 0.3f)).With(Ease.OutBack);
    }
}
