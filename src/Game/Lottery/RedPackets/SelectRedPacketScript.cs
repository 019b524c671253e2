namespace Shopvane;

/// <summary>Lets the player choose a red packet to hand out, to everybody or to one friend.</summary>
public class SelectRedPacketScript : Component
{
    private const int Position = 60;

    public Grid cards;
    public Label ruleLabel, leftLabel, sendLabel;

    private int selectedRPIndex = 1;

    /// <summary>The friend who gets it, by id and name; null for everybody.</summary>
    [Runtime] public (ulong Id, string Name)? Receiver { get; set; }

    public override void Start() => Show();

    public void OnSelectRP(int index)
    {
        selectedRPIndex = index;
        Show();
    }

    /// <summary>Sends the packet. There is no question before, as the bill asks already.</summary>
    [Callable]
    public void OnSend()
    {
        if (RedPacketPost.LeftToday <= 0)
        {
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "RedPacket_Enough", "count", RedPacketPost.MostADay) ?? "");
            return;
        }
        var (kind, packet, receiver) = (selectedRPIndex, RedPacketPost.Kinds[selectedRPIndex], Receiver?.Id);
        PaymentSDK.doCharge(packet.PayPoint, Position, VLoc.T2("Dialogs", "RedPacket_Goods", "count", packet.Gems) ?? "", () =>
        {
            RedPacketPost.Send(kind, receiver);
            if (this != null)
                WQUIManager.CloseDialog(Owner);
        }, picture: "red-packet");
    }

    private void Show()
    {
        cards.Fill<SelectRP, int>(Enumerable.Range(0, RedPacketPost.Kinds.Length), (card, kind) => card.Setup(this, kind, kind == selectedRPIndex));
        ruleLabel.Text = (Receiver is { } friend ? VLoc.T2("Dialogs", "RedPacket_RuleAlone", "name", friend.Name) : VLoc.T("Dialogs", "RedPacket_Rule")) ?? "";
        leftLabel.Text = VLoc.T2("Dialogs", "RedPacket_Left", "count", RedPacketPost.LeftToday, "all", RedPacketPost.MostADay) ?? "";
        sendLabel.Text = VLoc.T2("Dialogs", "RedPacket_Send", "price", PayConstant.PriceText(RedPacketPost.Kinds[selectedRPIndex].PayPoint)) ?? "";
    }
}
