namespace Shopvane;

/// <summary>Shown when something is paid but the shop hasn't answered yet: Mr Finch wraps it up. A player who closes this gets it all the same.</summary>
public sealed class PaymentWaitDialog : Component
{
    private const float Patience = 0.5f, WaySeconds = 2f;

    private static readonly PerRun<int> turn = new(static () => 0);

    /// <summary>The picture that moves from him to the player.</summary>
    public Sprite goods;

    public SceneObject goal;

    /// <summary>Opens the dialog, unless <see cref="End"/> is called at once.</summary>
    public static void Begin(string picture)
    {
        var mine = ++turn.Value;
        Tween.Pause(Patience).InRealTime().Then(() =>
        {
            if (mine == turn.Value && WQUIManager.Instance?.OpenCustomDialog<PaymentWaitDialog>() is { } dialog)
                dialog.goods.SetSpriteToFit(picture);
        });
    }

    public static void End()
    {
        turn.Value++;
        if (SceneObject.FindFirst<PaymentWaitDialog>() is { } open)
            WQUIManager.CloseDialog(open.Owner);
    }

    public override void Start() =>
        Tween.Position(goods.Owner, goal.LocalPosition, WaySeconds).With(Ease.InOutSine).InRealTime().Repeat();
}
