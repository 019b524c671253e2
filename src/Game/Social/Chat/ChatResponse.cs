using QXNet;

namespace QXGame;

/// <summary>Another player speaks to this one.</summary>
public sealed class ChatResponse : Response
{
    public override void Deserialize(DataStream reader)
    {
        base.Deserialize(reader);
        ChatManager.Instance.AddChat(ChatMsg.Read(reader));
    }
}
