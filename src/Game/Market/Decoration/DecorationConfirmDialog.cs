/*
 * Shows a decoration with its total price and holds the caller's onPay until the player decides.
 * SetUp fills the window and stores the callback; OnConfirm closes the window and then runs it,
 * while OnClose alone leaves it uncalled. Charging the player is left to the callback.
 */
namespace Shopvane;

/// <summary>Asks before decorations for a whole hall are bought.</summary>
public class DecorationConfirmDialog : Component
{
    public Label DescTexttitle;
    public Label DescTextdis;
    public Sprite ItemSp;
    public Label CostCount;
    public Sprite CostIcon;

    private Action? conformCallback;

    public static void ShowDecorationConfirmDialog(int need, MarketDecorateConf conf, Action onPay) =>
        WQUIManager.Instance!.OpenCustomDialog<DecorationConfirmDialog>()?.SetUp(need, conf, onPay);

    [Callable]
    public void OnConfirm()
    {
        // The window takes a moment to close, and a second tap must not pay again.
        var confirm = conformCallback;
        conformCallback = null;
        OnClose();
        if (confirm is null)
            return;
        GameCenter.SendPageTypeLog(2, "21", "装饰一键设置", "");
        confirm();
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    private void SetUp(int need, MarketDecorateConf conf, Action onPay)
    {
        conformCallback = onPay;
        DescTexttitle.Text = GameText.Of("DecorationConfirmDesc");
        DescTextdis.Text = GameText.Of("DecorationConfirmDesc1", need, conf.name);
        ItemSp.SetSpriteToFit(conf.icon);
        // The price covers all pieces: 12 needed at 50 each show 600.
        PriceTag.Show(CostIcon, CostCount, conf.cost.key, need * conf.cost.amount);
    }
}
