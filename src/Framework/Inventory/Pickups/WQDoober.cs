namespace Shopvane;

/// <summary>A reward in the farm's world, or coins that the player pays there.</summary>
public class WQDoober : DroppedPickup
{
    /// <summary>Whether these are coins that the player pays: they jump up, fall back and give nothing.</summary>
    public bool isSOW;

    public bool inMarketHud;

    /// <summary>Whether it flies to the counters of the shop's window.</summary>
    public bool inStoreBuy;

    [Runtime] public Action? reachOutAction;

    /// <summary>Raised when a reward drops, when it sets off and when it has reached its counter. Other pickups raise these as well.</summary>
    public static event ItemIdHandler? DooberDropped, DooberCollected, DooberToHUDTweenComplete;

    protected override bool isCredited => addInventory && !isSOW;

    /// <summary>The text about the reward. Coins and stars are known by their pictures; goods have their names.</summary>
    private string Told => ResourceType is "xp" or "coin" ? $"{(isSOW ? '-' : '+')}{Count:N0}" : AmountText(Item, isSOW ? -Count : Count);

    private bool IsFallingCoin => isSOW && ResourceType == "coin";

    public static void RaiseDooberDropped(string itemId) => DooberDropped?.Invoke(itemId);

    public static void RaiseDooberCollected(string itemId) => DooberCollected?.Invoke(itemId);

    public static void RaiseDooberToHUDTweenComplete(string itemId) => DooberToHUDTweenComplete?.Invoke(itemId);

    public override void Disperse()
    {
        if (IsFallingCoin)
            DispersalTime = 0f;
        base.Disperse();
    }

    protected override void TakeOff()
    {
        if (PauseTime > 0f)
            Pop(1.5f);
        if (IsFallingCoin)
            Fall();
        else
            Fly(FindDestination(StoreHud(), WQUIManager.Instance!.CurrentHud), PauseTime, CollectionTime);
    }

    protected override void ShowText() => WQFlyOffTextManager.Instance?.SpawnText(
        Told, Icon.Owner.Position, 1.5f, TextColor, isSOW, isCorrectPos: true, inMarketHud);

    protected override void RaiseDropped() => RaiseDooberDropped(ResourceType);

    protected override void RaiseCollected() => RaiseDooberCollected(ResourceType);

    protected override void OnReachHudReadout()
    {
        base.OnReachHudReadout();
        reachOutAction?.Invoke();
    }

    private void Fall()
    {
        var icon = Icon.Owner;
        new Sequence(icon)
            .Wait(PauseTime)
            .Append(Tween.Position(icon, icon.LocalPosition with { X = 0f, Y = 0f }, CollectionTime).With(Ease.InExpo))
            .Append(Tween.Alpha(Owner.GetOrAdd<Panel>(), 0f, 0.3f))
            .Then(Remove);
    }

    private WQHud? StoreHud() => inStoreBuy ? SceneObject.FindActive("Stores(Clone)")?.GetInChildren<WQHud>() : null;
}
