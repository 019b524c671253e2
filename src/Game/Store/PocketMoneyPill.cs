namespace Shopvane;

/// <summary>Stands over every window with a price in money: what the player has for it.</summary>
public class PocketMoneyPill : Component
{
    public Label amount;

    private const float TipSeconds = 5f;

    private int shown = -1;

    /// <summary>Writes a price, and sees that its window has the pill.</summary>
    public static void ShowPrice(Label label, int payId)
    {
        label.Text = PayConstant.PriceText(payId);
        if (label.Owner.GetInParents<WQDialog>()?.dialogContainer.Alive() is not { } window || window.GetInChildren<PocketMoneyPill>(true) != null
            || Assets.Load<SceneObject>("ui/parts/pocket-money") is not { } template)
            return;
        UIHelper.MoveToLayer(Instantiate(template, window), window.Layer);
    }

    /// <summary>Tells how one comes by more.</summary>
    [Callable]
    public static void OnClick() => ToasterHelper.ShowInfoToaster(GameText.Of("pay_more", PayConstant.Words(PocketMoney.ADay)), TipSeconds);

    public override void Update()
    {
        var held = PocketMoney.Instance?.Held ?? 0;
        if (held == shown)
            return;
        shown = held;
        amount.Text = GameText.Of("pay_have", PayConstant.Words(held));
    }
}
