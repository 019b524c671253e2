namespace Shopvane;

/// <summary>Something in the market that gives a little when it is tapped, and may also do what a button of the HUD does.</summary>
public class AnswersTap : Component
{
    /// <summary>The method of MarketHud that a tap calls; empty for none.</summary>
    public string command = nameof(MarketHud.OnBuid);

    /// <summary>Whether it only exists in the player's own market.</summary>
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
        if (command.Length > 0)
            MarketHud.Instance?.Owner.SendMessage(command);
    }
}
