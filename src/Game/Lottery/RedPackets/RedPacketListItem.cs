namespace Shopvane;

/// <summary>One share of a red packet.</summary>
public class RedPacketListItem : Component
{
    public Sprite playerIcon, frame;
    public Label playerName, diamondNum;
    public SceneObject luckyTag;

    public void Setup(RedPacketInfo rpi)
    {
        var isOwn = rpi.uid == (long)SocialNet.UserID;
        if (isOwn)
            IconManager.ShowOwnHead(playerIcon);
        else
            IconManager.Show(rpi.face, playerIcon);
        playerName.Text = rpi.name;
        diamondNum.Text = $"{rpi.diamond}";
        luckyTag.Active = rpi.luckyest;
        frame.SetSprite(isOwn ? "card-selected" : "card", keepOldScale: true);
    }
}
