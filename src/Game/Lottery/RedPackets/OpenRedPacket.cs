using QXGame;

namespace Shopvane;

/// <summary>A red packet that waits to be opened. The player's share comes from the server, with the list of all shares.</summary>
public class OpenRedPacket : Component
{
    public Label lblTitle;
    public Sprite playerIcon;

    /// <summary>The seal, which breaks when the packet is opened.</summary>
    public SceneObject openBtn;

    private static readonly PerRun<RedPacketInfo?> awaitsShare = new(static () => null);

    private RedPacketInfo redPacketInfo;
    private Action? take;

    public static OpenRedPacket? Instance { get; private set; }

    /// <summary>Whether the player has broken the seal.</summary>
    public bool IsOpened { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>The packet that the player has opened and whose list of shares has now come, even if the window is closed. Returned only once.</summary>
    public static RedPacketInfo? TakeShare()
    {
        var awaited = awaitsShare.Value;
        awaitsShare.Value = null;
        return awaited;
    }

    public void Setup(RedPacketInfo rpi)
    {
        redPacketInfo = rpi;
        lblTitle.Text = GameText.Of("red_packet_of", rpi.name);
        IconManager.Show(rpi.face, playerIcon);
    }

    /// <summary>Shows a packet for this player alone.</summary>
    /// <param name="open">Gives the player what is in it.</param>
    public void Setup(string giver, int face, Action open)
    {
        Setup(new RedPacketInfo { name = giver, face = face });
        take = open;
    }

    [Callable]
    public void OnOpen()
    {
        if (IsOpened)
            return;
        IsOpened = true;
        WQEngineNotifications.RaiseSound("sndRedPacketOpen");
        Tween.Scale(openBtn, Vector3.Zero, 0.3f).With(Ease.InBack);
        if (take is not null)
        {
            Close();
            take();
            return;
        }
        awaitsShare.Value = redPacketInfo;
        FmRequest.SendWithReconnect(
            NetProtocols.C_UI_PACK_OPEN, (int)NetProtocols.C_UI_PACK_OPEN, null, TryAgain, "liiwww",
            (long)SocialNet.UserID, WQLevelManager.CurLevel, IconManager.OwnHeadId, GameRegister.getPlayerName(), "", redPacketInfo.id);

        void TryAgain()
        {
            if (this == null)
                return;
            IsOpened = false;
            Tween.Scale(openBtn, Vector3.One, 0.3f);
        }
    }

    /// <summary>Takes the server's answer to the attempt to open a packet: 0 means that others were faster.</summary>
    public static void SOpen(byte result)
    {
        if (result != 0)
            return;
        awaitsShare.Value = null;
        if (Instance == null)
            return;
        WQEngineNotifications.RaiseSound("sndRedPacketEmpty");
        Instance.Close();
    }

    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);
}
