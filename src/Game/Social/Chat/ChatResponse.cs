using QXNet;

namespace QXGame;

/// <summary>A private message from another player.</summary>
public sealed class ChatResponse : Response
{
    public override void Deserialize(DataStream reader)
    {
        base.Deserialize(reader);
        ChatManager.Instance.AddChat(ChatMsg.Read(reader));
    }
}
