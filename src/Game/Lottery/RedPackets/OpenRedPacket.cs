using QXGame;

namespace Shopvane;

/// <summary>A red packet that waits to be opened. What the player gets of it comes from the server, with the list of all shares.</summary>
public class OpenRedPacket : Component
{
    public Label lblTitle;
    public Sprite playerIcon;

    /// <summary>Breaks when the packet is opened, and is not there twice.</summary>
    public SceneObject openBtn;

    private static readonly PerRun<RedPacketInfo?> awaitsShare = new(static () => null);

    private RedPacketInfo redPacketInfo;
    private Action? take;

    public static OpenRedPacket? Instance { get; private set; }

    /// <summary>The player has broken the seal.</summary>
    public bool IsOpened { get; private set; }

    public override void Attached() => Instance = this;

    /// <summary>The packet, once for the list that comes after its seal was broken, also when the player has gone on meanwhile.</summary>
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

    /// <summary>A packet for the player alone.</summary>
    /// <param name="open">Gives what lies in it.</param>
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
        FmRequest.Send(
            NetProtocols.C_UI_PACK_OPEN, "liiwww",
            (long)SocialNet.UserID, WQLevelManager.CurLevel, IconManager.OwnHeadId, GameRegister.getPlayerName(), "", redPacketInfo.id);
    }

    /// <summary>Others were faster.</summary>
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
