using System.Globalization;
using QXNet;

namespace Shopvane;

/// <summary>A chat message as it is sent: in binary over the connection, as a text while the server keeps it for somebody who is away.</summary>
public sealed class ChatMsg
{
    /// <summary>0 is a text or a face, 1 a red packet.</summary>
    public int type;

    public ulong srcUserId, dstUserId;
    public int srcLevel;

    /// <summary>The head icon of the sender.</summary>
    public int srcFace;

    /// <summary>The number of a face; empty for a text.</summary>
    public string srcIcon = "";

    public string srcName = "";
    public string msg = "";
    public int vip;

    public static ChatMsg Read(DataStream reader) => new()
    {
        type = reader.ReadInt32(),
        srcUserId = reader.ReadUInt64(),
        dstUserId = reader.ReadUInt64(),
        srcLevel = reader.ReadInt32(),
        srcFace = reader.ReadInt32(),
        srcIcon = reader.ReadString16(),
        srcName = reader.ReadString16(),
        msg = reader.ReadString16(),
        // Older servers end here.
        vip = reader.Left >= sizeof(int) ? reader.ReadInt32() : 0,
    };

    public void Write(DataStream writer)
    {
        writer.WriteInt32(type);
        writer.WriteUInt64(srcUserId);
        writer.WriteUInt64(dstUserId);
        writer.WriteInt32(srcLevel);
        writer.WriteInt32(srcFace);
        writer.WriteString16(srcIcon);
        writer.WriteString16(srcName);
        writer.WriteString16(msg);
        writer.WriteInt32(vip);
    }

    /// <summary>Reads a message from its text; null if it is none.</summary>
    public static ChatMsg? Parse(string text)
    {
        var parts = text.Split('|');
        var message = new ChatMsg();
        if (parts.Length < 9 || !Number(parts[0], out message.type) || !Number(parts[1], out message.srcUserId) || !Number(parts[2], out message.dstUserId)
            || !Number(parts[3], out message.srcLevel) || !Number(parts[4], out message.srcFace) || !Number(parts[8], out message.vip))
            return null;
        (message.srcIcon, message.srcName, message.msg) = (parts[5], parts[6], parts[7]);
        return message;
    }

    /// <summary>Makes a message from the player. Characters that separate the parts of a saved message are taken out.</summary>
    /// <param name="to">The other player's number; 0 for everybody.</param>
    /// <param name="face">The number of a large picture in place of words.</param>
    public static ChatMsg FromPlayer(ulong to, string text, int? face = null) => new()
    {
        srcUserId = SocialNet.UserID,
        dstUserId = to,
        srcLevel = WQLevelManager.CurLevel,
        srcFace = IconManager.OwnHeadId,
        srcIcon = $"{face}",
        srcName = Clean(GameRegister.getPlayerName()),
        msg = face is null ? Clean(text) : ChatManager.FaceText,
        vip = GameRegister.VipLevel,
    };

    public static string Clean(string text) => text.Replace('|', '/').ReplaceLineEndings(" ");

    public override string ToString() => string.Join('|', type, srcUserId, dstUserId, srcLevel, srcFace, Clean(srcIcon), Clean(srcName), Clean(msg), vip);

    private static bool Number<T>(string text, out T number) where T : INumberBase<T> =>
        T.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number!);
}
