namespace Shopvane;

/// <summary>Word of red packets that other players hand out.</summary>
public partial class MarketHud
{
    /// <summary>Says who has sent one; a press grabs it.</summary>
    public SceneObject redPacketTitle;

    public Label lblRPTitle;

    [Callable]
    public void OnRush()
    {
        if (Press())
            RedPacketNews.Grab();
    }

    /// <summary>The strip waits for a quiet moment.</summary>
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
        }
    }
}
