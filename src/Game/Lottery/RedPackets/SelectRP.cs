namespace Shopvane;

/// <summary>A red packet that can be handed out.</summary>
public class SelectRP : Component
{
    private const float Smallest = 0.84f, Step = 0.08f;

    public Sprite card;
    public SceneObject packet, check;
    public Label gems, price;

    private SelectRedPacketScript dialog;
    private int index;

    public void Setup(SelectRedPacketScript script, int kind, bool isSelected)
    {
        (dialog, index) = (script, kind);
        card.SpriteName = isSelected ? "card-selected" : "card";
        check.Active = isSelected;
        packet.LocalScale = new Vector3(new Vector2(Smallest + Step * kind), 1f);
        gems.Text = LocaleFormatter.formatNumber(RedPacketPost.Kinds[kind].Gems);
        PocketMoneyPill.ShowPrice(price, RedPacketPost.Kinds[kind].PayPoint);
    }

    [Callable]
    public void OnClick() => dialog.OnSelectRP(index);
}
