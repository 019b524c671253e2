namespace Shopvane;

/// <summary>Something in the market that a tap leads from to where a button of the HUD does. Locked screens say when they open.</summary>
public class LeadsToScreen : Component
{
    /// <summary>What the HUD does for its button.</summary>
    public string command = nameof(MarketHud.OnBuid);

    /// <summary>Not there in a friend's market.</summary>
    public bool isOwn;

    private Vector3 size;

    public override void Awake()
    {
        size = Owner.LocalScale;
        if (isOwn && MarketHud.isVisitMode)
            Owner.Active = false;
    }

    [Callable]
    public void OnClick()
    {
        if (MarketHud.isVisitMode)
            return;
        Owner.LocalScale = size * new Vector3(1.03f, 0.96f, 1f);
        Tween.Scale(Owner, size, 0.35f).With(Ease.OutBack);
        MarketHud.Instance?.Owner.SendMessage(command);
    }
}
