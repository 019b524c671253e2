namespace Shopvane;

/// <summary>Shows the player's number as a code for a friend's camera, and lets the player read a friend's code.</summary>
public class QrCodePanel : Component
{
    /// <summary>Pixels for each square of the code, so that its edges are sharp.</summary>
    private const int PixelsPerSquare = 8;

    public Picture texture_myQrCode;

    /// <summary>The player's number below the code, for friends without a camera.</summary>
    public Label number;

    public override void Start()
    {
        number.Text = $"{SocialNet.UserID}";
        GameCenter.Sdk?.getQrCode(number.Text, rows =>
        {
            if (this != null)
                texture_myQrCode.texture = Draw(rows.Split('\n'));
        });
    }

    [Callable]
    public static void OnSend() => GameCenter.ShareToWX(isShareFriend: true, 2, "");

    [Callable]
    public void OnScan() => GameCenter.Sdk?.openQrCodePage(answer =>
    {
        if (this == null || Json.ReadMap(answer) is not { } read)
            return;
        if (SavedValue.Read(read, "status", 0) != 1)
            Haoyou.Tell(GameText.Of("friend_add_failed"));
        else if (Haoyou.ReadNumber(SavedValue.Read(read, "fuid", "")) is not { } id)
            return;
        else if (Haoyou.friendInfoDic.ContainsKey($"{id}"))
            Haoyou.Tell(GameText.Of("isFriendTip"));
        else
            FriendSettingDialog.Instance?.Ask(Json.ReadMap, _ =>
            {
                Haoyou.Tell(GameText.Of("friend_added"));
                Haoyou.RefreshFriends();
            }, "logic=Friend&type=1&fid={0}", id);
    });

    private static Texture Draw(string[] rows)
    {
        var side = rows.Length * PixelsPerSquare;
        var pixels = new byte[side * side * 4];
        for (var i = 0; i < side * side; i++)
        {
            var light = rows[i / side / PixelsPerSquare][i % side / PixelsPerSquare] == '1' ? (byte)0x30 : (byte)0xFF;
            pixels.AsSpan(i * 4, 3).Fill(light);
            pixels[i * 4 + 3] = 0xFF;
        }
        return new Texture(side, side, pixels);
    }
}
