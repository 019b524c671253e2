namespace Shopvane;

/// <summary>Shows the player's money above every window with a price in money.</summary>
public class PocketMoneyPill : Component
{
    public Label amount;

    private const string Purse = "Purse";
    private const float TipSeconds = 5f, PurseSize = 1.33f;

    private int shown = -1;

    /// <summary>Writes a price with a purse before it, and sees to it that its window shows the player's money.</summary>
    public static void ShowPrice(Label label, int payId)
    {
        label.Text = PayConstant.PriceText(payId);
        (label.Owner.Parent!.Find(Purse) ?? PutPurse(label)).Active = true;
        if (label.Owner.GetInParents<WQDialog>()?.dialogContainer.Alive() is not { } window
            || window.GetInChildren<PocketMoneyPill>(includeInactive: true) != null
            || Assets.Load<SceneObject>("ui/parts/pocket-money") is not { } template)
            return;
        UIHelper.MoveToLayer(Instantiate(template, window), window.Layer);
    }

    /// <summary>Writes a word in place of a price.</summary>
    public static void ShowWord(Label label, string word)
    {
        label.Text = word;
        label.Owner.Parent!.Find(Purse)?.Active = false;
    }

    /// <summary>Tells how to get more money.</summary>
    [Callable]
    public static void OnClick() =>
        ToasterHelper.ShowInfoToaster(GameText.Of("pay_more", PayConstant.Words(PocketMoney.ADay), PocketMoney.MinutesOfPlay), TipSeconds);

    public override void Update()
    {
        var held = PocketMoney.Instance?.Held ?? 0;
        if (held == shown)
            return;
        shown = held;
        amount.Text = GameText.Of("pay_have", PayConstant.Words(held));
    }

    private static SceneObject PutPurse(Label label)
    {
        var place = label.Owner;
        var purse = new SceneObject(Purse, place.Parent)
        {
            Active = false, Layer = place.Layer, LocalPosition = place.LocalPosition, LocalScale = new Vector3(PurseSize * place.LocalScale.X),
        };
        var picture = purse.Add<Sprite>();
        (picture.AtlasName, picture.SpriteName) = ("fluent", "1f45b");
        purse.Add<BeforeText>().text = label;
        return purse;
    }
}
