namespace Shopvane;

/// <summary>Something in the market that gives way to a tap, and may lead where a button of the HUD does. Locked screens say when they open.</summary>
public class AnswersTap : Component
{
    /// <summary>What the HUD does for its button; empty for what leads nowhere.</summary>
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
        if (command.Length > 0)
            MarketHud.Instance?.Owner.SendMessage(command);
    }
}
