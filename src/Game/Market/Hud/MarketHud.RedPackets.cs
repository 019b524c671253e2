namespace Shopvane;

/// <summary>News of red packets that other players hand out.</summary>
public partial class MarketHud
{
    private const float PacketSeconds = 60f;

    /// <summary>The strip that says who has sent a red packet. A press grabs it; after that, the packet can be found in the town square.</summary>
    public SceneObject redPacketTitle;

    public Label lblRPTitle;

    [Callable]
    public void OnRush()
    {
        if (!Press())
            return;
        RedPacketNews.Grab();
        PutPacketAway();
    }

    [Callable]
    public void PutPacketAway() => redPacketTitle.Active = false;

    /// <summary>Shows the news of a packet. A strip that isn't there yet waits for a quiet moment.</summary>
    private void ShowRedPacket()
    {
        if (RedPacketNews.Current is not { } packet)
            redPacketTitle.Active = false;
        else if (redPacketTitle.Active)
            Show();
        else
            Attention.WhenFree(Show);

        void Show()
        {
            if (this == null || RedPacketNews.Current != packet)
                return;
            lblRPTitle.Text = GameText.Of("red_packet_from", packet.name);
            redPacketTitle.Active = true;
            CancelInvoke(nameof(PutPacketAway));
            Invoke(nameof(PutPacketAway), PacketSeconds);
        }
    }
}
